#pragma once

#include "glue/rules/SideEffectInstaller.h"
#include "glue/sync/DefaultHandler.h"
#include "glue/tree/PriorityListenerRegistration.h"
#include "glue/tree/ValueTreePathMapperWithIndex.h"

#include <optional>

namespace Vantor
{

/** Joins the device state of this process with the link: local changes become messages, received ones are applied, and the
    rules follow the tree. There can be only one in a process; a second one throws std::logic_error. Message thread.

    It hears received changes as well. They are not sent back, since the decoder holds the transmitter meanwhile.
*/
class VantorValueTreeSynchronizer : public ValueTreeSyncProtocol::Decoder::DefaultHandler, private juce::ValueTree::Listener
{
public:
    /** The root may be invalid until the first tree arrives. */
    VantorValueTreeSynchronizer (const juce::ValueTree& root,
                                 Transmitter* transmitterOrNull,
                                 SideEffectFactoryTable = buildFactoryTable());

    /** Switches to another tree. An invalid tree or the current one changes nothing. */
    void setRootTree (const juce::ValueTree&);
    const juce::ValueTree& getRootTree() const noexcept { return mapper.getRoot(); }

    void handleMessage_setEntireTree (juce::ValueTree) override;

private:
    /** Keeps a second synchroniser from being made. */
    struct SoleInstance
    {
        SoleInstance();
        ~SoleInstance();
    };

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;

    template <typename BuildMessage>
    void send (BuildMessage&&) const;

    const SoleInstance soleInstance;
    Transmitter* const transmitter;
    ValueTreePathMapperWithIndex mapper { {} };
    SideEffectInstaller sideEffectInstaller;
    std::optional<PriorityListenerRegistration> registration;
};

}
