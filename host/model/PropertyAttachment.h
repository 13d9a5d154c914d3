#pragma once

#include "host/model/TreeWatch.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** Binds a control to one property of a node in the device state. It shows what arrives, writes only what a person did, and
    can move to another node. Declare it after its control. Message thread.
*/
class PropertyAttachment final
{
public:
    /** The function shows a value; a missing one is void. Whatever it would write is dropped, so nothing can echo. */
    PropertyAttachment (const juce::Identifier& property, std::function<void (const juce::var&)> show);

    enum class Polarity
    {
        onIsTrue,
        onIsFalse
    };

    /** The button shows a truth value, and a click reverses it. */
    PropertyAttachment (const juce::Identifier& property, juce::Button&, Polarity = Polarity::onIsTrue);

    /** Shows the value of this node at once. An invalid node has none, and takes none. */
    void attachTo (const juce::ValueTree&);

    const juce::ValueTree& getNode() const noexcept { return watch.getNode(); }
    juce::var getValue() const { return getNode()[property]; }

    /** For what a person did. The control then shows what is stored, which a rule may have changed. */
    void write (const juce::var&);

    /** Shows the stored value again, as is needed after an entry that was refused. */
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
