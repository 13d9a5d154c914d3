#pragma once

namespace Vantor::Rack
{

/** As the window shows it. The DAW is told the one in CMakeLists.txt. */
inline constexpr auto rackVersion = "2.2.0";

}
