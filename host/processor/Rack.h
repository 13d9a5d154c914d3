#pragma once

namespace Vantor::Mirel
{

/** Each effects channel has two racks: VantorMirel runs the monitor rack's effects, the interface the print rack's. */
enum class Rack
{
    monitor,
    print
};

}
