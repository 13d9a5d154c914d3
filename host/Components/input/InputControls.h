#pragma once

#include "host/Components/ChannelPopupMenu.h"
#include "host/Components/buttons/RackIndicator.h"
#include "host/Components/input/InputSwitches.h"
#include "host/Components/input/PreampModelKnob.h"
#include "host/Components/strip/NumberBox.h"
#include "host/LookAndFeels/PreampButtonLNF.h"

#include <functional>
#include <memory>

namespace Vantor::Mirel
{

/** The section of a strip that sets an analog input: its level, preamp and pad, its gain or line trim, its switches and its
    print rack. A gain that the user turns or types is rounded to the preamp's steps, but a received one stays as it is.
*/
class InputControls final : public juce::Component
{
public:
    InputControls (const juce::ValueTree& input, const DeviceDescription&);

    /** Whether the knob and the number box set a preamp's gain. At a line level they set that level's trim. */
    bool hasPreampGain() const;

    /** Sets the gain or the trim as if the user turned the knob to this position, from 0 to 1. */
    void setPositionFromUser (double position);

    double getDefaultGainPosition() const;
    void resetTrim() { writeTrim (0.0); }

    void paint (juce::Graphics&) override;
    void resized() override;

    /** Called when the user chooses a level that the input's plugs don't allow. */
    std::function<void (const juce::String& title, const juce::String& message)> onRefusal;

    // The ChannelShell gives the preamp's button and the keys their actions, and resets the knob on an Alt-click.
    juce::TextButton preampButton;
    std::unique_ptr<RackIndicator> printKeys; // null if the interface has no print racks
    PreampModelKnob gainKnob;

private:
    void addMenus (const DeviceDescriptionLists&);
    void addGainControls();

    void update();
    void updateVisibility();
    void updatePreampModel();
    void updatePadState();
    void updateGain();

    /** Returns the preamp's gain for a position of the knob, rounded to the preamp's steps. */
    float getGainAt (double position) const;

    void analogLevelChosen();
    void gainTextEntered (double number);
    void writeTrim (double trimDb);
    std::unique_ptr<juce::TextEditor::InputFilter> makeGainFilter() const;

    juce::ValueTree inputTree;
    PreampModels::Active activePreamp;
    const bool hasPreampModels, hasPad;

    ChannelPopupMenu analogLevelMenu, referenceLevelMenu;
    juce::TextButton padButton;
    NumberBox gainBox;
    InputSwitches switches;
    OwnedLookAndFeel<PreampButtonLNF> preampLook { preampButton }, padLook { padButton };

    PropertyAttachment analogLevel, referenceLevel, pad;
    TreeWatch watch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (InputControls)
};

}
