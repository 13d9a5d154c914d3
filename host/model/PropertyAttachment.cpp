#include "host/model/PropertyAttachment.h"

#include <utility>

namespace Vantor::Mirel
{

PropertyAttachment::PropertyAttachment (const juce::Identifier& propertyToShow, std::function<void (const juce::var&)> showValue)
    : property (propertyToShow),
      show (std::move (showValue)),
      watch ({ .properties = { property } }, [this] {
          if (! getValue().equalsWithSameType (shownValue))
              refresh();
      })
{
}

PropertyAttachment::PropertyAttachment (const juce::Identifier& propertyToShow, juce::Button& button, Polarity polarity)
    : PropertyAttachment (propertyToShow, [&button, polarity] (const juce::var& value) {
          button.setToggleState (static_cast<bool> (value) == (polarity == Polarity::onIsTrue), juce::dontSendNotification);
      })
{
    button.setClickingTogglesState (false);
    button.setToggleable (true);
    button.onClick = [this] { write (! static_cast<bool> (getValue())); };
}

void PropertyAttachment::attachTo (const juce::ValueTree& node)
{
    watch.attachTo (node);
    refresh();
}

void PropertyAttachment::write (const juce::var& value)
{
    if (isShowing)
        return;

    if (auto node = getNode(); node.isValid())
        node.setProperty (property, value, nullptr);

    refresh();
}

void PropertyAttachment::refresh()
{
    const juce::ScopedValueSetter showing (isShowing, true);
    shownValue = getValue();
    show (juce::var (shownValue));
}

}
