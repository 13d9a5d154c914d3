#pragma once

#include "kit/faceplate/Faceplate.h"
#include "kit/faceplate/tube-eq/TubeEqDials.h"

namespace Vantor
{

/** The knobs, selectors, lever, lamp and power knob of both tube equalisers. */
const Artwork& tubeEqArtwork();

/** A faceplate with the controls that the two tube equalisers are built from. A click on a printed number sets its dial. */
class TubeEqFaceplate : public Faceplate
{
public:
    using Faceplate::Faceplate;

    struct DialRow
    {
        const char* title;
        juce::Rectangle<int> area;
        Dial dial = TubeEqDials::level;
        float innerRadius = 38.0f; // inner radius of the click ring
        bool takesWheel = true;
    };

    void addLevel (BindableParameter&, const DialRow&);
    void addFrequency (BindableParameter&, const DialRow&);

    /** The lever is up while the equaliser is in. outImage names the image for its other position. */
    void addInLever (BindableParameter& isIn, juce::Rectangle<int> area, const char* outImage);

    /** The knob stands at "on", and the lamp is lit, while the effect is not bypassed. */
    void addPower (BindableParameter& bypass, juce::Rectangle<int> knobArea, juce::Rectangle<int> lampArea);
};

}
