/*
 * Looks up a model's gain range and default, and converts gains and output levels between dB and
 * dial positions. The models come from the rows in PreampTables.h, and an id without a row gives
 * an empty range or 0. The vintage dials and the output knob go through interpolate, which can
 * read a table in either direction, while the other models' gains pass unchanged.
 */
#include "glue/device/PreampModels.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampTables.h"

namespace Vantor::PreampModels
{

namespace
{

/** Interpolates linearly between points that rise in both coordinates, and clamps beyond the first and the last. */
template <typename Point, size_t numPoints>
float interpolate (const Point (&points)[numPoints], float x, float Point::*from, float Point::*to) noexcept
{
    if (! (x > points[0].*from)) // written this way to catch NaN too
        return points[0].*to;

    // The first point above x ends its segment. For the VT57, 24 dB lies between 22 dB (dial 1)
    // and 27 dB (dial 2), which gives 1 + 2 / 5 = 1.4.
    for (size_t i = 1; i < numPoints; ++i)
    {
        const auto& low = points[i - 1];
        const auto& high = points[i];

        if (x < high.*from)
            return low.*to + (x - low.*from) / (high.*from - low.*from) * (high.*to - low.*to);
    }

    return points[numPoints - 1].*to;
}

}

juce::Range<float> gainRange (int modelId, int kind, bool pad) noexcept
{
    const auto* model = findModel (modelId);

    if (model == nullptr)
        return {};

    const auto range = kind == InputKind::mic           ? model->mic
                       : kind == InputKind::instrument  ? model->instrument
                       : kind == InputKind::internalMic ? model->internalMic
                                                        : juce::Range<float>();

    // The pad moves both ends down: the VT57's 20 to 77 dB become 0 to 57 dB. An empty range must
    // stay at 0.
    return pad && ! range.isEmpty() ? range - model->padDb : range;
}

juce::Range<float> displayGainRange (int modelId, int kind) noexcept
{
    const auto range = gainRange (modelId, kind, false);

    return range.isEmpty() ? range
                           : juce::Range<float> (quantiseGain (range.getStart(), modelId, false),
                                                 quantiseGain (range.getEnd(), modelId, false));
}

float defaultDisplayGain (int modelId, int kind) noexcept
{
    const auto* model = findModel (modelId);

    if (model == nullptr)
        return 0.0f;

    return kind == InputKind::mic ? model->defaultMicGain : model->defaultOtherGain;
}

float quantiseGain (float gainDb, int modelId, bool pad) noexcept
{
    if (modelId == vt66)
        return interpolate (vt66Gains, gainDb, &GainPoint::gainDb, &GainPoint::dial);

    // The table holds the gains without the pad, so the pad is added back first: 7 dB with it are
    // 27 dB, dial 2.
    if (modelId == vt57)
        return interpolate (vt57Gains, pad ? gainDb + models[vt57].padDb : gainDb, &GainPoint::gainDb, &GainPoint::dial);

    return findModel (modelId) != nullptr ? gainDb : 0.0f;
}

float displayGainToDb (float gain, int modelId, bool pad) noexcept
{
    // The pad narrows the VT66's range, but its dial reads the same with it.
    if (modelId == vt66)
        return interpolate (vt66Gains, gain, &GainPoint::dial, &GainPoint::gainDb);

    if (modelId == vt57)
        return interpolate (vt57Gains, gain, &GainPoint::dial, &GainPoint::gainDb) - (pad ? models[vt57].padDb : 0.0f);

    return findModel (modelId) != nullptr ? gain : 0.0f;
}

float outputDbToPosition (float levelDb) noexcept
{
    // 3 dB is halfway from 0 to 6 dB, so the position is 0.8405.
    return interpolate (outputTaper, levelDb, &TaperPoint::levelDb, &TaperPoint::position);
}

float outputPositionToDb (float position) noexcept
{
    return interpolate (outputTaper, position, &TaperPoint::position, &TaperPoint::levelDb);
}

}
