/*
 * Runs the edits of a number label: makeFilter limits the keystrokes, readTypedNumber checks the
 * finished text, and onEntry passes the number to the owner, who answers with show.
 */
#include "host/Components/strip/NumberBox.h"

#include "host/Components/strip/NumberText.h"

#include <utility>

namespace Vantor::Mirel
{

NumberBox::NumberBox (const juce::String& name) : Label (name)
{
    setEditable (true, false, false);
    setWantsKeyboardFocus (false); // otherwise any click in the window would take the keyboard from the DAW
}

void NumberBox::show (const juce::String& text)
{
    if (std::exchange (shownText, text) != text)
        setText (text, juce::dontSendNotification);
}

juce::TextEditor* NumberBox::createEditorComponent()
{
    auto* entry = Label::createEditorComponent();
    // The editor takes ownership of the filter. makeFilter must be set before the first edit, as
    // an empty function would throw.
    entry->setInputFilter (makeFilter().release(), true);
    entry->setJustification (juce::Justification::centred);
    entry->setBorder ({});
    entry->setIndents (2, 0);
    entry->setPopupMenuEnabled (false);
    return entry;
}

void NumberBox::textWasEdited()
{
    const auto number = readTypedNumber (getText());
    // Restored before the callback, because show skips a text equal to shownText: if 9 is typed
    // over "6.0" and limited to 6, nothing else would remove the 9.
    setText (shownText, juce::dontSendNotification);

    if (number.has_value())
        onEntry (*number);
}

}
