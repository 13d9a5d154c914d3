#pragma once

#include "host/LookAndFeels/NumberBoxLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <functional>
#include <memory>

namespace Vantor::Mirel
{

/** A number that the user can click and edit. After each edit it shows the last text that its owner gave it. */
class NumberBox final : public juce::Label
{
public:
    explicit NumberBox (const juce::String& name = {});

    /** Shows this text. That ends an edit which is under way, but only if the text differs from the last one. */
    void show (const juce::String& text);

    /** Makes the filter for the user's keystrokes, at the start of each edit. */
    std::function<std::unique_ptr<juce::TextEditor::InputFilter>()> makeFilter;

    /** Called with the number that the user typed. An entry that is no number is dropped. */
    std::function<void (double)> onEntry;

private:
    juce::TextEditor* createEditorComponent() override;
    void textWasEdited() override;

    juce::String shownText;
    OwnedLookAndFeel<NumberBoxLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (NumberBox)
};

}
