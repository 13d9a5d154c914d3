#pragma once

#include "host/model/TreeWatch.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** Binds a control to one property of a node in the device state. It shows what arrives, writes only the user's edits, and
    can move to another node. Declare it after its control. Message thread.
*/
class PropertyAttachment final
{
public:
    /** `show` displays a value, which is void if the property is missing. Writes during `show` are dropped to prevent
        echoes.
    */
    PropertyAttachment (const juce::Identifier& property, std::function<void (const juce::var&)> show);

    enum class Polarity
    {
        onIsTrue,
        onIsFalse
    };

    /** Binds a button to a boolean property, which a click toggles. */
    PropertyAttachment (const juce::Identifier& property, juce::Button&, Polarity = Polarity::onIsTrue);

    /** Binds to this node and shows its value at once. With an invalid node the value is void and writes are ignored. */
    void attachTo (const juce::ValueTree&);

    const juce::ValueTree& getNode() const noexcept { return watch.getNode(); }
    juce::var getValue() const { return getNode()[property]; }

    /** Writes the user's edit. The control then shows the stored value, which a rule may have changed. */
    void write (const juce::var&);

    /** Shows the stored value again, for example after the user's entry was refused. */
    void refresh();

private:
    const juce::Identifier property;
    const std::function<void (const juce::var&)> show;
    juce::var shownValue;
    bool isShowing = false;
    TreeWatch watch;

    JUCE_DECLARE_NON_COPYABLE (PropertyAttachment)
};

}
