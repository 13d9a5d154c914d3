#pragma once

#include "host/LookAndFeels/NumberBoxLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <functional>
#include <memory>

namespace Vantor::Mirel
{

/** Shows a level, and takes another after a click. After each entry it shows what its owner has told it last. */
class NumberBox final : public juce::Label
{
public:
    explicit NumberBox (const juce::String& name = {});

    /** Somebody who is typing is disturbed only when the text is another. */
    void show (const juce::String& text);

    std::function<std::unique_ptr<juce::TextEditor::InputFilter>()> makeFilter;

    /** Not called for an entry that is no number. */
    std::function<void (double)> onEntry;

private:
    juce::TextEditor* createEditorComponent() override;
    void textWasEdited() override;

    juce::String shownText;
    OwnedLookAndFeel<NumberBoxLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (NumberBox)
};

}
