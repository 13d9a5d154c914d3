#pragma once

#include "glue/link/MeterReading.h"
#include "host/model/HostModel.h"
#include "kit/editor/Overlay.h"

#include <optional>

namespace Vantor::Mirel
{

/** The column at the window's left edge: one channel strip for each linked input. */
class ChannelShell final : public juce::Component
{
public:
    static constexpr int stripWidth = 80;

    explicit ChannelShell (HostModel&);

    /** Either input can be invalid. The window calls this on each change message of the model. */
    void buildChannels (const juce::ValueTree& firstInput, const juce::ValueTree& secondInput);

    int getNumStrips() const noexcept { return numStrips; }

    /** A strip without a reading stays as it is. */
    void setReadings (const std::optional<MeterReading>& first, const std::optional<MeterReading>& second);

    /** Dims the strips and keeps the mouse from them. */
    void setCovered (bool shouldBeCovered) { overlay.setVisible (shouldBeCovered); }
    bool isCovered() const noexcept { return overlay.isVisible(); }

    void resized() override;

private:
    HostModel& model;
    Overlay overlay;
    int numStrips = 0;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelShell)
};

}
