#pragma once

namespace Vantor::Mirel
{

/** Each effects channel has two racks: the host runs the effects of one, the interface those of the other. */
enum class Rack
{
    monitor,
    print
};

}
