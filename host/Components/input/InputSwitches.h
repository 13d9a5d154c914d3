#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/device/DeviceDescription.h"
#include "host/Components/buttons/KeyButton.h"
#include "host/model/PropertyAttachment.h"

namespace Vantor::Mirel
{

/** The six small keys of an analog input, in rows of two. Each is visible only if the input has it and its level uses it. */
class InputSwitches final : public juce::Component
{
public:
    static constexpr int keySize = 22, rowPitch = 28;

    explicit InputSwitches (const DeviceDescription&);

    /** Returns 3 for the one interface with keys for impedance and high-pass, otherwise 2. */
    int getNumRows() const noexcept { return numRows; }

    void update (const PreampModels::Active&);

    void resized() override;

private:
    struct Switch
    {
        Switch (const juce::Identifier& property, KeyButton::Design);

        KeyButton button;
        PropertyAttachment attachment;
    };

    const bool showsGroupButton, showsSoftLimit;
    const int numRows;
    Switch phantom, group, softLimit, phase, impedance, highPass;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (InputSwitches)
};

}
