#pragma once

#include "kit/editor/ParameterAttachments.h"
#include "kit/faceplate/controls/CKnobmanSlider.h"
#include "kit/faceplate/controls/ImageToggleButton.h"
#include "kit/faceplate/controls/LED_Component.h"
#include "kit/faceplate/controls/MultiStateSlider.h"
#include "kit/parameters/SteppedParameter.h"

#include <list>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Vantor
{

/** The front of a vintage device: a plate with everything printed on it, and controls that are bound to parameters. A
    device derives from it and adds its controls, one call each; later ones lie on top. Its owner, a plug-in or the rack,
    adds the preset box and calls update from a timer.
*/
class Faceplate : public juce::Component
{
public:
    struct Plate
    {
        juce::Image image; // also sets the faceplate's size
        juce::Rectangle<int> presetBox;
        juce::Rectangle<int> versionArea; // where the plug-in's version tooltip appears; may be empty
    };

    struct KnobRow
    {
        const char* title;
        juce::Rectangle<int> area;
        FrameStrip strip;
        std::optional<RingClick> ring;
        bool takesWheel = true;
        bool showsBubble = false; // shows the value in a bubble while hovering or dragging
        ValueTextStyle textStyle = ValueTextStyle::plain;
        const char* unit = "";
        int numDecimals = 1;
    };

    struct SelectorRow
    {
        const char* title;
        juce::Rectangle<int> area;
        FrameStrip strip;
        std::optional<RingClick> ring;
        bool takesWheel = true;
    };

    struct SwitchRow
    {
        const char* title;
        juce::Rectangle<int> area;
        juce::Image off, on;
    };

    struct LampRow
    {
        juce::Rectangle<int> area;
        juce::Image off, on;
    };

    explicit Faceplate (Plate);

    const Plate plate;

    template <typename Knob = CKnobmanSlider>
    Knob& addKnob (BindableParameter& parameter, const KnobRow& row)
    {
        auto& knob = own<Knob> (row.strip);
        setUpKnob (knob, parameter, row);
        return knob;
    }

    /** The parameter's value must be the position, counted from 0. A SteppedParameter can adapt one that isn't. */
    MultiStateSlider& addSelector (BindableParameter&, const SelectorRow&);

    ImageToggleButton& addSwitch (BindableParameter&, const SwitchRow&);
    LED_Component& addLamp (const BindableParameter&, const LampRow&);

    /** Returns an inverted view of a switch parameter, which lives as long as the faceplate. */
    BindableParameter& inverted (BindableParameter&);

    /** Shows the present values. */
    virtual void update();

    void paint (juce::Graphics&) override;

private:
    template <typename Control, typename... Arguments>
    Control& own (Arguments&&... arguments)
    {
        return static_cast<Control&> (*controls.emplace_back (std::make_unique<Control> (std::forward<Arguments> (arguments)...)));
    }

    void setUpKnob (CKnobmanSlider&, BindableParameter&, const KnobRow&);
    void bind (FilmstripSlider&, BindableParameter&, const std::optional<RingClick>&, bool takesWheel);
    void place (juce::Component&, const char* title, juce::Rectangle<int> area);

    ImageScaler scaler;
    std::list<SteppedParameter> invertedParameters;
    std::vector<std::unique_ptr<juce::Component>> controls;
    std::vector<std::pair<LED_Component*, const BindableParameter*>> lamps;
    ParameterAttachments attachments;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Faceplate)
};

}
