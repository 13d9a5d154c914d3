#pragma once

#include "kit/widgets/Dropdown.h"

namespace Vantor::Rack
{

/** A box that also tells when it is pressed with one of some keys held. Its menu opens all the same. */
class ModifierClickComboBox final : public Dropdown
{
public:
    class ModifierClickListener
    {
    public:
        virtual ~ModifierClickListener() = default;
        virtual void modifierClicked (ModifierClickComboBox&) = 0;
    };

    /** The mask holds flags of juce::ModifierKeys. */
    explicit ModifierClickComboBox (int mask) : modifierMask (mask) {}

    /** The listener must outlive the box. */
    void addModifierClickListener (ModifierClickListener*);

    void mouseDown (const juce::MouseEvent&) override;

private:
    const int modifierMask;
    juce::ListenerList<ModifierClickListener> modifierClickListeners;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModifierClickComboBox)
};

}
