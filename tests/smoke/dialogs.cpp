#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "glue/link/GlueClientImpl.h"
#include "host/link/VMRLStateMachine.h"
#include "host/loading/RackLoader.h"
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "platform/MessagePump.h"
#include "rack/editor/RackEditor.h"
#include "rack/processor/RackProcessor.h"
#include "tools/plugin-host/ScopedFramework.h"

#include <array>
#include <atomic>
#include <cstdlib>
#include <iostream>
#include <memory>

#include <windows.h>

#include <objbase.h>
#include <shlobj.h>

/*  Opens "Save As" in each kind of window, and closes the window with the dialog open, once also while the dialog asks something,
    once while the dialog's thread calls this one through COM, and once before the dialog is there. The dialog must stand above
    windows that stay on top, and closing must neither end the program nor hold it up, nor deliver messages.
*/
namespace
{

using namespace Vantor;

std::unique_ptr<juce::AudioProcessor> makeEffect()
{
    return std::make_unique<BrannicAudioProcessor> (EffectBuild { .name = "Brannic" }, makeSound);
}

std::unique_ptr<juce::AudioProcessor> makeRack()
{
    Rack::RackParts parts;
    parts.makeEditor = [] (auto& rack) { return std::make_unique<Rack::RackEditor> (rack); };
    return std::make_unique<Rack::RackProcessor> (parts);
}

std::unique_ptr<juce::AudioProcessor> makeVantorMirel()
{
    Mirel::HostParts parts;
    parts.makeDeviceLink = [] (auto& processor) { return std::make_unique<Mirel::VMRLStateMachine> (processor); };
    parts.makeEffectLoader = [] (auto& processor) { return std::make_unique<Mirel::RackLoader> (processor); };
    parts.makeEditor = [] (auto& processor) { return std::make_unique<Mirel::VantorMirelAudioProcessorEditor> (processor); };
    return std::make_unique<Mirel::VantorMirelAudioProcessor> (parts);
}

/** Chooses "Save As" in the first preset menu that is filled. */
bool chooseSaveAs (juce::Component& parent)
{
    for (auto* child : parent.getChildren())
    {
        if (auto* box = dynamic_cast<juce::ComboBox*> (child))
            for (juce::PopupMenu::MenuItemIterator iterator (*box->getRootMenu()); iterator.next();)
                if (auto& item = iterator.getItem(); item.text.startsWith ("Save As"))
                    return item.action(), true;

        if (chooseSaveAs (*child))
            return true;
    }

    return false;
}

bool isDialogOnTop()
{
    const auto dialog = FindWindowW (L"#32770", nullptr);
    return dialog != nullptr && IsWindowVisible (dialog) && (GetWindowLongPtrW (dialog, GWL_EXSTYLE) & WS_EX_TOPMOST) != 0;
}

/** Types a folder that doesn't exist, and waits for the dialog to say so. */
bool makeDialogAsk()
{
    constexpr int nameBox = 1152;
    const auto dialog = FindWindowW (L"#32770", nullptr);
    SetDlgItemTextW (dialog, nameBox, L"C:\\missing\\folder\\name");
    PostMessageW (dialog, WM_COMMAND, IDOK, 0);
    return Platform::waitUntil ([&] { return GetLastActivePopup (dialog) != dialog; });
}

WNDPROC dialogProcedure = nullptr;
std::atomic<IStream*> objectToCall;

LRESULT CALLBACK callObject (HWND dialog, UINT message, WPARAM first, LPARAM second)
{
    if (auto* const stream = objectToCall.exchange (nullptr); stream != nullptr)
    {
        IPersistFile* object = nullptr;
        CoGetInterfaceAndReleaseStream (stream, IID_PPV_ARGS (&object));
        object->IsDirty();
        object->Release();
    }

    return CallWindowProcW (dialogProcedure, dialog, message, first, second);
}

/** Lets the dialog's thread call an object of this one through COM, as shell extensions do. The call comes before the window closes. */
bool makeDialogCall()
{
    IPersistFile* object = nullptr;
    CoCreateInstance (CLSID_ShellLink, nullptr, CLSCTX_INPROC_SERVER, IID_PPV_ARGS (&object));

    IStream* stream = nullptr;
    CoMarshalInterThreadInterfaceInStream (IID_IPersistFile, object, &stream);
    object->Release();
    objectToCall = stream;

    const auto dialog = FindWindowW (L"#32770", nullptr);
    dialogProcedure = reinterpret_cast<WNDPROC> (SetWindowLongPtrW (dialog, GWLP_WNDPROC, reinterpret_cast<LONG_PTR> (callObject)));
    PostMessageW (dialog, WM_NULL, 0, 0);

    while (objectToCall != nullptr)
        juce::Thread::sleep (1);

    juce::Thread::sleep (100); // until the call is there
    MSG message;
    PeekMessageW (&message, nullptr, 0, 0, PM_NOREMOVE); // a message that was seen no longer ends a wait for messages
    return true;
}

std::unique_ptr<juce::AudioProcessorEditor> openWindow (juce::AudioProcessor& processor)
{
    std::unique_ptr<juce::AudioProcessorEditor> window (processor.createEditorIfNeeded());
    window->setAlwaysOnTop (true); // as many DAWs keep it
    window->addToDesktop (0);
    window->setVisible (true);
    return window;
}

bool closeWindowWithDialog (juce::AudioProcessor& processor, bool (*prepareDialog)())
{
    const auto window = openWindow (processor);
    const auto hasOpened = Platform::waitUntil ([&] { return chooseSaveAs (*window); }) && Platform::waitUntil (isDialogOnTop)
                           && (prepareDialog == nullptr || prepareDialog());
    processor.editorBeingDeleted (window.get());
    return hasOpened;
}

/** Closes the window before the dialog is there. The DAW's next message, which may remove the plug-in, must wait until then. */
bool closeWindowBeforeDialog (juce::AudioProcessor& processor)
{
    auto window = openWindow (processor);
    auto isClosed = false, wasClosedBefore = false;

    const auto hasChosen = Platform::waitUntil ([&] { return chooseSaveAs (*window); });
    juce::MessageManager::callAsync ([&] { wasClosedBefore = isClosed; });

    processor.editorBeingDeleted (window.get());
    window.reset();
    isClosed = true;

    Platform::deliverMessages();
    return hasChosen && wasClosedBefore;
}

}

int main()
{
    const Hosting::ScopedFramework framework;
    GlueClientImpl::setPorts ({});

    constexpr int windowsPerKind = 10;
    constexpr std::array<bool (*)(), windowsPerKind> preparations { makeDialogAsk, makeDialogCall }; // the others close just so

    for (auto* makeProcessor : { makeEffect, makeRack, makeVantorMirel })
    {
        const auto processor = makeProcessor();

        for (auto* prepareDialog : preparations)
        {
            std::cout << "Closing a window of " << processor->getName() << std::endl; // a crash then has a name

            if (! closeWindowWithDialog (*processor, prepareDialog))
            {
                std::cout << "FAILS: its dialog does not open above all windows" << std::endl;
                return EXIT_FAILURE;
            }
        }

        if (! closeWindowBeforeDialog (*processor))
        {
            std::cout << "FAILS: messages arrive while its window closes" << std::endl;
            return EXIT_FAILURE;
        }
    }

    return EXIT_SUCCESS;
}
