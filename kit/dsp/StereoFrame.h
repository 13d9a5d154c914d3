#pragma once

namespace Vantor
{

/** One sample of each channel, left and right, which the processor works on together. */
using StereoFrame = float __attribute__ ((vector_size (8)));

}
