#pragma once

namespace Vantor::Rack
{

/** Returns a level's position on the scale of the rack's meters: 0 at -60 dB and below, 1 at 0 dB and above. */
constexpr float levelScalePosition (float levelDb) noexcept
{
    struct Point
    {
        float levelDb, position;
    };

    constexpr Point points[] = { { .levelDb = 0.0f, .position = 1.0f },
                                 { .levelDb = -12.0f, .position = 14.0f / 22.0f },
                                 { .levelDb = -24.0f, .position = 8.0f / 22.0f },
                                 { .levelDb = -36.0f, .position = 4.0f / 22.0f },
                                 { .levelDb = -60.0f, .position = 0.0f } };

    auto above = points[0];

    if (levelDb >= above.levelDb)
        return above.position;

    for (const auto& below : points)
    {
        if (levelDb > below.levelDb)
            return below.position + (levelDb - below.levelDb) / (above.levelDb - below.levelDb) * (above.position - below.position);

        above = below;
    }

    return 0.0f;
}

}
