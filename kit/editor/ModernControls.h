#pragma once

#include "kit/editor/ParameterAttachments.h"
#include "kit/widgets/Caption.h"
#include "kit/widgets/sliders/ModernSlider.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** Adds controls to a modern view: one call gives a control its place, caption, title for screen readers, id and
    parameter. The view owns the controls and declares this member after them.
*/
class ModernControls : public ParameterAttachments
{
public:
    struct SliderRow
    {
        const char* caption;
        juce::Rectangle<int> area, captionArea; // without a caption area, the caption only serves as the screen reader's title
        juce::Slider::SliderStyle style = juce::Slider::LinearVertical;
        const char* unit = "";
        int numDecimals = 1;
        float captionHeight = 13.0f;
        ModernSliderLnf::Settings look;
    };

    struct ButtonRow
    {
        const char* caption;
        juce::Rectangle<int> area;
        const char* title = caption;
    };

    struct BoxRow
    {
        const char* caption;
        juce::Rectangle<int> area, captionArea;
        SchemeColour captionColour = Palette::boxText;
        juce::StringArray items;
    };

    explicit ModernControls (juce::Component& viewToFill) : view (viewToFill) {}

    void add (ModernSlider&, BindableParameter&, const SliderRow&);
    void add (juce::Button&, BindableParameter&, const ButtonRow&);
    void add (juce::ComboBox&, BindableParameter&, const BoxRow&);

private:
    void place (juce::Component& control, const char* title, juce::Rectangle<int> area);
    void addCaption (juce::Component& control, juce::Rectangle<int> area, float fontHeight, SchemeColour);

    juce::Component& view;
    std::vector<std::unique_ptr<Caption>> captions;
};

}
