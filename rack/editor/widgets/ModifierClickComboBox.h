#pragma once

#include "kit/widgets/Dropdown.h"

namespace Vantor::Rack
{

/** A drop-down box that tells its listeners when it is clicked with a modifier key held. Its menu opens as usual. */
class ModifierClickComboBox final : public Dropdown
{
public:
    class ModifierClickListener
    {
    public:
        virtual ~ModifierClickListener() = default;
        virtual void modifierClicked (ModifierClickComboBox&) = 0;
    };

    /** The mask contains the flags of the modifier keys that count, as in juce::ModifierKeys. */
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
