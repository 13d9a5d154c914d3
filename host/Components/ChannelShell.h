#pragma once

#include "glue/link/MeterReading.h"
#include "host/model/HostModel.h"
#include "host/model/PropertyAttachment.h"
#include "kit/editor/Overlay.h"

#include <array>
#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

class BaseChannel;
class DialogComponent;

/** The column at the window's left edge: one channel strip for each linked input. It does what concerns both strips of a
    pair: they follow the selected mixer, their keys open tabs and switch the racks of both, and an Alt-click resets a
    control, with Ctrl on both.
*/
class ChannelShell final : public juce::Component
{
public:
    static constexpr int stripWidth = 80;

    ChannelShell (HostModel&, DialogComponent&);
    ~ChannelShell() override;

    /** Shows a strip for each valid input. The window calls this on each change message of the model, so a strip that
        would come out the same is kept: the user may be dragging its fader.
    */
    void buildChannels (const juce::ValueTree& firstInput, const juce::ValueTree& secondInput);

    int getNumStrips() const { return static_cast<int> (getStrips().size()); }

    /** Shows new levels on the strips' meters. A meter without a new reading keeps the last one. */
    void setReadings (const std::optional<MeterReading>& first, const std::optional<MeterReading>& second);

    /** Dims the strips and blocks the mouse. */
    void setCovered (bool shouldBeCovered) { overlay.setVisible (shouldBeCovered); }
    bool isCovered() const noexcept { return overlay.isVisible(); }

    void resized() override;
    void mouseUp (const juce::MouseEvent&) override;

private:
    std::vector<BaseChannel*> getStrips() const;
    bool shows (const BaseChannel*, const juce::ValueTree& input) const;
    std::unique_ptr<BaseChannel> createChannel (const juce::ValueTree& input, bool isFirst);
    void connectRackKeys (BaseChannel&, Rack);
    void connectInputControls (BaseChannel&, bool isFirst);
    void attachMixerChannels();
    void resetControl (BaseChannel& clicked, const juce::Component* control, const std::vector<BaseChannel*>& targets);

    HostModel& model;
    DialogComponent& dialog;
    Overlay overlay;
    std::array<std::unique_ptr<BaseChannel>, 2> strips;
    PropertyAttachment selectedMixer;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelShell)
};

}
