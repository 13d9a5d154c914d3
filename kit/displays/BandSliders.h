#pragma once

#include "kit/displays/BandParameters.h"
#include "kit/editor/HeldGesture.h"
#include "kit/editor/ParameterAttachments.h"
#include "kit/widgets/Caption.h"
#include "kit/widgets/ModernSlider.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The values that a proportional Q can have at a gain: the more a bell boosts or cuts, the narrower it is. */
juce::Range<float> getProportionalQRange (float gainDb) noexcept;

/** Frequency, gain or slope, and Q of an equaliser's selected band. It has the bounds of the whole equaliser view. */
class BandSliders final : public juce::Component
{
public:
    struct Design
    {
        double frequencySkew = 0.1, qSkew = 0.1;
        bool jumpsToMouse = false;
        bool hasPlainKnob = false;
        bool qFollowsSlope = false; // a proportional Q is not only for bells, but for high-pass and low-pass too
        bool gainKnobWritesQ = true; // or else it moves only the slider of a proportional Q
        bool gainKnobRoundsQ = false; // a constant Q, to the steps of its slider
    };

    /** Q is proportional while the voicing is 1, and else constant. */
    BandSliders (const BindableParameter& voicing, const Design&);

    /** Shows the band's present values. The band has to outlive this view. */
    void show (const BandParameters&, bool isSolo);

    bool qRangeFollowsGain() const;

    /** A person has changed the gain elsewhere: a proportional Q keeps its place in its new range. */
    void moveQWithGain (const HeldGesture&);

private:
    /** What the range of the Q slider and its place in it were found from. */
    struct QBasis
    {
        bool followsGain = false;
        float gainDb = 0.0f, q = 0.0f;

        bool operator== (const QBasis&) const = default;
    };

    void add (ModernSlider&, Caption&, juce::Slider::SliderStyle, juce::Rectangle<int> area);
    void configureSlidersForBand (const BandParameters&);
    void configureKnob (ModernSlider&, BindableParameter&, double interval, double skew);
    void gainKnobMoved();

    QBasis readQBasis() const;
    void updateQRange();
    void showQ();
    float rescaleQ();

    const BindableParameter& voicing;
    const Design design;
    const BandParameters* band = nullptr;

    QBasis qBasis;
    float qPlace = 0.0f; // 0 to 1; kept apart from the slider, whose steps would swallow slow moves of the gain

    ModernSlider frequencySlider, gainSlider, qSlider;
    Caption frequencyCaption { TRANS ("Frequency"), 12.0f }, gainCaption { {}, 12.0f }, qCaption { TRANS ("Q"), 12.0f };

    HeldGesture qGesture; // while the gain knob moves it
    ParameterAttachments attachments;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BandSliders)
};

}
