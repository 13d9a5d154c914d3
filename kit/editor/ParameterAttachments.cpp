/*
 * Keeps controls and parameters in step through one attachment object per binding. A user's change
 * arrives in a listener callback and goes through set to the parameter. The other way, update
 * polls the parameter and calls show, which doesn't notify, so a shown value can't come back as a
 * change. The base class holds the last shown value and the gesture state, and its subclasses
 * translate between the float and a slider value, toggle state or item index.
 */
#include "kit/editor/ParameterAttachments.h"

#include <optional>
#include <utility>

namespace Vantor
{

class ParameterAttachments::Attachment
{
public:
    explicit Attachment (BindableParameter& parameterToUse) : parameter (parameterToUse) {}

    /** Ends an open gesture, since a window can close while the mouse is still down. */
    virtual ~Attachment() { endGesture(); }

    // During a gesture nothing is shown or recorded, even with always, so polling can't move a
    // slider under the mouse. An empty shownValue differs from every number: if 0.5 was shown, the
    // user picks 0.52 and the parameter rounds that back to 0.5, the next update still shows 0.5.
    void update (bool always)
    {
        const auto value = parameter.getValue();

        if (! inGesture && (std::exchange (shownValue, value) != value || always))
            show (value);
    }

protected:
    /** Shows the value in the control without notifying its listeners. */
    virtual void show (float value) = 0;

    void beginGesture()
    {
        // The flag keeps the calls paired: a second begin, or an end without a begin, doesn't
        // reach the parameter.
        if (! std::exchange (inGesture, true))
            parameter.beginChangeGesture();
    }

    void endGesture()
    {
        if (std::exchange (inGesture, false))
            parameter.endChangeGesture();
    }

    /** Sets the parameter. Outside a drag, the change is a gesture of its own. */
    void set (float value)
    {
        shownValue.reset(); // the parameter may round the value, so the control must be refreshed

        if (inGesture)
            parameter.setValue (value);
        else
            parameter.setValueAsGesture (value);
    }

private:
    BindableParameter& parameter;
    std::optional<float> shownValue;
    bool inGesture = false;
};

class ParameterAttachments::SliderAttachment final : public Attachment, private juce::Slider::Listener
{
public:
    SliderAttachment (juce::Slider& s, BindableParameter& p) : Attachment (p), slider (&s)
    {
        // The range goes in before the value, which the slider would otherwise clamp to its old
        // range. Listening starts last, so that this setup can't change the parameter.
        const auto range = p.getRange();
        slider->setComponentID (p.getId());
        slider->setNormalisableRange ({ range.start, range.end, range.interval, range.skew, range.symmetricSkew });
        slider->setDoubleClickReturnValue (true, p.getDefault());
        update (true);
        slider->addListener (this);
    }

    ~SliderAttachment() override
    {
        // The pointer is null if the slider was deleted first. The base destructor runs after this
        // one and ends an open gesture, for which it needs only the parameter.
        if (slider != nullptr)
            slider->removeListener (this);
    }

private:
    void show (float value) override
    {
        if (slider != nullptr)
            slider->setValue (value, juce::dontSendNotification);
    }

    void sliderValueChanged (juce::Slider*) override { set (static_cast<float> (slider->getValue())); }
    void sliderDragStarted (juce::Slider*) override { beginGesture(); }
    void sliderDragEnded (juce::Slider*) override { endGesture(); }

    const juce::Component::SafePointer<juce::Slider> slider;
};

class ParameterAttachments::ButtonAttachment final : public Attachment, private juce::Button::Listener
{
public:
    ButtonAttachment (juce::Button& b, BindableParameter& p) : Attachment (p), button (&b)
    {
        button->setComponentID (p.getId());
        button->setClickingTogglesState (true);
        update (true);
        button->addListener (this);
    }

    ~ButtonAttachment() override
    {
        if (button != nullptr)
            button->removeListener (this);
    }

private:
    void show (float value) override
    {
        // A value of 0.5 or more shows as on, while a click sends exactly 1 or 0.
        if (button != nullptr)
            button->setToggleState (value >= 0.5f, juce::dontSendNotification);
    }

    void buttonClicked (juce::Button*) override { set (button->getToggleState() ? 1.0f : 0.0f); }

    const juce::Component::SafePointer<juce::Button> button;
};

class ParameterAttachments::ComboBoxAttachment final : public Attachment, private juce::ComboBox::Listener
{
public:
    ComboBoxAttachment (juce::ComboBox& b, BindableParameter& p) : Attachment (p), box (&b)
    {
        box->setComponentID (p.getId());
        // The box must already hold its items, since the value serves as an index: 1.0 selects the
        // second one.
        update (true);
        box->addListener (this);
    }

    ~ComboBoxAttachment() override
    {
        if (box != nullptr)
            box->removeListener (this);
    }

private:
    void show (float value) override
    {
        if (box != nullptr)
            box->setSelectedItemIndex (juce::roundToInt (value), juce::dontSendNotification);
    }

    void comboBoxChanged (juce::ComboBox*) override { set (static_cast<float> (box->getSelectedItemIndex())); }

    const juce::Component::SafePointer<juce::ComboBox> box;
};

ParameterAttachments::ParameterAttachments() = default;
// Defaulted here, where Attachment is a complete type, because the vector's unique_ptrs must be
// able to delete it.
ParameterAttachments::~ParameterAttachments() = default;

void ParameterAttachments::createSliderAttachment (juce::Slider& slider, BindableParameter& parameter)
{
    attachments.push_back (std::make_unique<SliderAttachment> (slider, parameter));
}

void ParameterAttachments::createButtonAttachment (juce::Button& button, BindableParameter& parameter)
{
    attachments.push_back (std::make_unique<ButtonAttachment> (button, parameter));
}

void ParameterAttachments::createComboBoxAttachment (juce::ComboBox& box, BindableParameter& parameter)
{
    attachments.push_back (std::make_unique<ComboBoxAttachment> (box, parameter));
}

void ParameterAttachments::update()
{
    for (const auto& attachment : attachments)
        attachment->update (false);
}

void ParameterAttachments::refresh()
{
    for (const auto& attachment : attachments)
        attachment->update (true);
}

void ParameterAttachments::clear()
{
    // Deleting the attachments removes their listeners and ends open gestures. The controls keep
    // what they show.
    attachments.clear();
}

}
