#pragma once

#include "kit/displays/equaliser/BandParameters.h"
#include "kit/editor/HeldGesture.h"
#include "kit/editor/ParameterAttachments.h"
#include "kit/widgets/Caption.h"
#include "kit/widgets/sliders/ModernSlider.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Returns the range of a proportional Q at this gain: the more a bell boosts or cuts, the narrower it is. */
juce::Range<float> getProportionalQRange (float gainDb) noexcept;

/** The sliders for frequency, gain or slope, and Q of the selected band. The component covers the whole equaliser view. */
class BandSliders final : public juce::Component
{
public:
    struct Design
    {
        double frequencySkew = 0.1, qSkew = 0.1;
        bool jumpsToMouse = false;
        bool hasPlainKnob = false;
        bool qFollowsSlope = false; // a proportional Q applies to high-pass and low-pass too, not only to bells
        bool gainKnobWritesQ = true; // if false, the gain knob moves a proportional Q's slider but not its parameter
        bool gainKnobRoundsQ = false; // the gain knob rounds a constant Q to the steps of the Q slider
    };

    /** Q is proportional while the voicing parameter is 1, and constant otherwise. */
    BandSliders (const BindableParameter& voicing, const Design&);

    /** Shows the band's present values. The band has to outlive this view. */
    void show (const BandParameters&, bool isSolo);

    bool qRangeFollowsGain() const;

    /** Call this when the user has changed the gain elsewhere: a proportional Q keeps its relative position in its new range. */
    void moveQWithGain (const HeldGesture&);

private:
    /** The values from which the Q slider's range and position were last computed. */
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
    float qPlace = 0.0f; // Q's position in its range, 0 to 1; the slider's own steps would swallow slow gain changes

    ModernSlider frequencySlider, gainSlider, qSlider;
    Caption frequencyCaption { TRANS ("Frequency"), 12.0f }, gainCaption { {}, 12.0f }, qCaption { TRANS ("Q"), 12.0f };

    HeldGesture qGesture; // held while the gain knob moves Q
    ParameterAttachments attachments;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BandSliders)
};

}
