#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Returns the text with which the entry box opens. Frequencies lose their trailing zeros: "1.5 kHz". */
juce::String writeEntryText (double value, int numDecimals, const juce::String& suffix);

/** Returns the number that a text begins with, or 0. A "k" means thousands and can replace the decimal point: "2k5" is 2500. */
double readEntryText (const juce::String&);

/** A box over the middle of a knob, into which its value is typed. Return sets the value; Escape, a click elsewhere
    and the loss of the keyboard's focus leave it as it is. The knob's bubble is off meanwhile.
*/
class ValueEntry final : public juce::TextEditor
{
public:
    /** The box adds itself to the knob as a hidden child. */
    ValueEntry (juce::Slider& knob, const juce::String& allowedCharacters);
    ~ValueEntry() override;

    void open();
    void close();

private:
    /** Switches and the plate take no keyboard focus, so a click on them has to be detected with a mouse listener. */
    struct ClickListener final : juce::MouseListener
    {
        explicit ClickListener (ValueEntry& owner) : entry (owner) {}
        void mouseDown (const juce::MouseEvent&) override;

        ValueEntry& entry;
    };

    void commit();

    juce::Slider& knob;
    ClickListener clicks { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ValueEntry)
};

}
