/*
 * Opens the complete plugin window on a running processor, against a device tree made for the
 * page. One page class does the work, and the open functions differ only in the Setup they hand
 * it. The processor is brought into the wanted state first, then the witness starts watching, and
 * the editor is made last, so it opens on a finished state.
 */
#include "tools/gallery/host/HostWindows.h"

#include "glue/tree/Identifiers.h"
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "platform/MessagePump.h"
#include "tests/glue/support/DeviceTrees.h"

#include <utility>

namespace Vantor::Gallery
{

using namespace Mirel;

namespace
{

class WindowPage final : public Page
{
public:
    struct Setup
    {
        bool hasInterface = true;
        ChannelReference link;
        int visibleTab = HostModel::monitorTab;
        bool isAnswered = true, isTaken = false;
    };

    WindowPage (Witness& witness, Setup setup)
    {
        if (setup.hasInterface)
            link (setup);

        // The temporary ValueTree shares its data with the processor's tree, so the property
        // arrives there. It is set after linking and before the witness watches.
        juce::ValueTree (processor.getAppTree()).setProperty (Id::visibleTab, setup.visibleTab, nullptr);
        witness.watch (processor);
        witness.watch (processor.getAppTree());
        editor = std::make_unique<VantorMirelAudioProcessorEditor> (processor);
        addAndMakeVisible (*editor);
        // Called by hand, because adding a child raises no bounds callback. Later size changes of
        // the editor arrive by themselves.
        childBoundsChanged (editor.get());
    }

    void childBoundsChanged (Component* child) override { setSize (child->getWidth(), child->getHeight()); }

private:
    static HostParts makeParts()
    {
        return { .makeDeviceLink = [] (auto& owner) { return std::make_unique<VMRLStateMachine> (owner); } };
    }

    void link (const Setup& setup)
    {
        struct Answerer final : VMRLStateMachine::Listener
        {
            void handleCommand (LinkQuestion::Kind, LinkQuestion::Callback answer) override { answer (true, false); }
        } answerer;

        // In the tree's list of applications the processor finds the interface by itself.
        root.getChildWithName (Id::Apps).getOrCreateChildWithName ("workstation", nullptr).appendChild (processor.getAppTree(), nullptr);
        // The processor has to notice the new tree before its selected device is read below.
        Platform::deliverMessages();

        auto& machine = dynamic_cast<VMRLStateMachine&> (processor.getDeviceLink());
        const auto input = processor.getSelectedDevice().getChildWithName (Id::hwin).getChild (setup.link.index);
        // Set before linkChannel, so the count is already in the tree when the link is asked for.
        input.getChildWithName (Id::FX).setProperty (Id::fxLinkCount, setup.isTaken ? 1 : 0, nullptr);
        machine.linkChannel (setup.link);

        if (setup.isAnswered)
        {
            // The answerer is a local object, so it has to be removed again before it goes out of
            // scope.
            machine.registerEditorCommandCallbacks (answerer);
            machine.removeListener (answerer);
        }
    }

    // Members are destroyed from last to first, so the editor goes before the processor it refers
    // to.
    const juce::ValueTree root = Vantor::Test::makeDeviceState ({ InterfaceModel::corvaneDesktop });
    VantorMirelAudioProcessor processor { makeParts() };
    std::unique_ptr<VantorMirelAudioProcessorEditor> editor;
};

std::unique_ptr<Page> open (Witness& witness, WindowPage::Setup setup)
{
    return std::make_unique<WindowPage> (witness, setup);
}

}

std::unique_ptr<Page> openMirelWithoutInterface (Witness& witness)
{
    return open (witness, { .hasInterface = false });
}

std::unique_ptr<Page> openMirelMono (Witness& witness)
{
    return open (witness, { .link = { .index = 0 }, .visibleTab = HostModel::printTab });
}

std::unique_ptr<Page> openMirelStereo (Witness& witness)
{
    return open (witness, { .link = { .index = 0, .isStereo = true }, .visibleTab = HostModel::preampTab });
}

std::unique_ptr<Page> openMirelSettingsQuestion (Witness& witness)
{
    // The question is left open while the editor is made, so the window comes up with it.
    return open (witness, { .link = { .index = 0 }, .isAnswered = false });
}

std::unique_ptr<Page> openMirelTakeOverQuestion (Witness& witness)
{
    return open (witness, { .link = { .index = 0 }, .isAnswered = false, .isTaken = true });
}

}
