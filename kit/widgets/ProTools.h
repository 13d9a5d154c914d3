#pragma once

namespace Vantor
{

/** Whether the DAW is Pro Tools, which keeps Ctrl-clicks on controls for itself. Tests set it. Message thread. */
bool& hostIsProTools();

}
