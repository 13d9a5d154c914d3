/*
 * Lets the user type a knob's value in a box laid over the knob. Opening fills the box with the
 * present value, hides the bubble and watches the mouse on the whole desktop. Return commits the
 * text, while Escape, lost focus or a click elsewhere closes the box and leaves the value alone.
 * All these ways end in close, which undoes what open set up.
 */
#include "kit/faceplate/controls/ValueEntry.h"

#include "kit/faceplate/VintagePalette.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

namespace
{

constexpr int maxLength = 6;

juce::String writeNumber (double value, int numDecimals)
{
    const auto text = numDecimals > 0 ? juce::String (value, numDecimals) : juce::String (static_cast<int> (value));
    // A tiny negative value would otherwise read "-0.0".
    return text.containsOnly ("-0.") ? text.removeCharacters ("-") : text;
}

}

juce::String writeEntryText (double value, int numDecimals, const juce::String& suffix)
{
    if (! suffix.contains ("Hz"))
        return writeNumber (value, numDecimals) + suffix;

    const auto isInKilohertz = value >= 1000.0;
    // Without decimals the number is truncated, so the small addition keeps 249.9999995 from being
    // written as 249.
    auto number = writeNumber (isInKilohertz ? value / 1000.0 : value + (value >= 100.0 ? 0.000001 : 0.0), numDecimals);

    // This turns 1500 with two decimals from "1.50" into "1.5". Without decimals it must be
    // skipped, or "250" would lose its zero.
    if (numDecimals > 0)
        number = number.trimCharactersAtEnd ("0").trimCharactersAtEnd (".");

    return number + (isInKilohertz ? " kHz" : " Hz");
}

double readEntryText (const juce::String& text)
{
    // The k can stand for the decimal point: "1k5" is read as 1.5 and gives 1500. Text without a
    // number gives 0.
    return text.containsIgnoreCase ("k") ? 1000.0 * text.replaceCharacters ("kK", "..").getDoubleValue() : text.getDoubleValue();
}

ValueEntry::ValueEntry (juce::Slider& knobToSet, const juce::String& allowedCharacters)
    : knob (knobToSet)
{
    setInputRestrictions (maxLength, allowedCharacters);
    setPopupMenuEnabled (false);
    setFont (labelFont (13.0f).boldened());
    setJustification (juce::Justification::centred);
    setIndents (0, 0);
    setWantsKeyboardFocus (false);

    setColour (backgroundColourId, VintagePalette::ivory);
    setColour (textColourId, VintagePalette::darkInk);
    setColour (highlightedTextColourId, VintagePalette::darkInk);
    setColour (highlightColourId, juce::Colour (0xffe0bd78));
    setColour (outlineColourId, VintagePalette::darkInk);
    setColour (focusedOutlineColourId, VintagePalette::darkInk);
    setColour (shadowColourId, juce::Colours::transparentBlack);
    setColour (juce::CaretComponent::caretColourId, VintagePalette::darkInk);

    onReturnKey = [this] { commit(); };
    onEscapeKey = [this] { close(); };
    onFocusLost = [this] {
        // This callback is asynchronous, so the box may have been opened again by now.
        if (! hasKeyboardFocus (true))
            close();
    };

    // The box is added hidden and stays a child of the knob, so the knob has to outlive it.
    knob.addChildComponent (this);
}

ValueEntry::~ValueEntry()
{
    // The desktop keeps a plain pointer to the listener, so it must be removed even if the box is
    // destroyed while open.
    juce::Desktop::getInstance().removeGlobalMouseListener (&clicks);
}

void ValueEntry::open()
{
    // Opening again while the box is visible keeps the text typed so far and only selects it.
    if (! isVisible())
    {
        // On a knob of 140 by 140 the box is 80 wide and starts 30 from the left. Up to a height
        // of 120 it takes the full width.
        const auto inset = knob.getHeight() > 120 ? 30 : 0;
        setBounds (inset, knob.getHeight() / 2 - 15, knob.getWidth() - 2 * inset, 25);
        setText (writeEntryText (knob.getValue(), knob.getNumDecimalPlacesToDisplay(), knob.getTextValueSuffix()));
        setTitle (knob.getTitle());
    }

    knob.setPopupDisplayEnabled (false, false, nullptr);
    juce::Desktop::getInstance().addGlobalMouseListener (&clicks);
    setVisible (true);
    selectAll();
    setWantsKeyboardFocus (true);

    // JUCE expects a component to be on screen before it takes the focus.
    if (isShowing())
        grabKeyboardFocus();
}

void ValueEntry::close()
{
    // Giving away the focus below can trigger onFocusLost, which calls close again. That second
    // call ends here.
    if (! isVisible())
        return;

    juce::Desktop::getInstance().removeGlobalMouseListener (&clicks);
    setWantsKeyboardFocus (false);
    giveAwayKeyboardFocus();
    setVisible (false);
    // The bubble returns with the faceplate as its parent, as Faceplate::setUpKnob had set it,
    // even if it was off before.
    knob.setPopupDisplayEnabled (true, true, knob.getParentComponent(), -1);
}

void ValueEntry::commit()
{
    close();
    // Closing only hides the box, so its text can still be read. The slider limits the number to
    // its range and tells its listeners at once.
    knob.setValue (readEntryText (getText()), juce::sendNotificationSync);
}

void ValueEntry::ClickListener::mouseDown (const juce::MouseEvent& event)
{
    // The editor's inner components count as part of the box, so clicking in the text to move the
    // caret doesn't close it.
    if (event.originalComponent != &entry && ! entry.isParentOf (event.originalComponent))
        entry.close();
}

}
