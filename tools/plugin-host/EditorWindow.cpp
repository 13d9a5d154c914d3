/*
 * Opens a plug-in's editor in a desktop window and photographs it from the screen. takePicture()
 * waits until two photographs in a row agree, sends the sound through the plug-in and then takes
 * the final one. When the constructor can't get an editor it leaves the pointer null, so callers
 * must ask isOpen() before they use the window.
 */
#include "tools/plugin-host/EditorWindow.h"

#include "platform/MessagePump.h"
#include "tools/plugin-host/Rendering.h"

#include <cstring>
#include <vector>

namespace Vantor::Hosting
{

namespace
{

// Blank means one single colour, whichever it is: the copy is filled with the top left pixel and
// compared with the original.
bool isBlank (const juce::Image& image)
{
    auto plain = image.createCopy();
    plain.clear (plain.getBounds(), image.getPixelAt (0, 0));
    return areEqual (image, plain);
}

}

EditorWindow::EditorWindow (juce::AudioPluginInstance& plugin, float scale, Frame frame)
{
    if (! hasDisplay() || ! plugin.hasEditor())
        return;

    editor.reset (plugin.createEditorIfNeeded());

    if (editor == nullptr)
        return;

    // The scale is set before the size is read, so that an editor that resizes itself in response
    // is measured afterwards.
    editor->setScaleFactor (scale);
    setName (plugin.getName());
    setOpaque (true);
    setSize (editor->getWidth(), editor->getHeight());
    addAndMakeVisible (*editor);

    constexpr int withTitleBar = juce::ComponentPeer::windowAppearsOnTaskbar | juce::ComponentPeer::windowHasTitleBar
                                 | juce::ComponentPeer::windowHasCloseButton | juce::ComponentPeer::windowHasMinimiseButton;
    addToDesktop (frame == Frame::titleBar ? withTitleBar : 0);
    // The position is that of the content, so the offset leaves room for the title bar above it.
    setTopLeftPosition (frame == Frame::titleBar ? juce::Point<int> (80, 80) : juce::Point<int>());
    setVisible (true);
}

EditorWindow::~EditorWindow()
{
    // Detaches the editor before its pointer destroys it, so that it is no longer a child when it
    // goes.
    removeAllChildren();
}

juce::Image EditorWindow::photograph() const
{
    // On Linux the framework frees such a picture wrongly, and now and then unmaps the picture of an open window with it.
    static auto& neverFreed = *new std::vector<juce::Image>();
    // Needs an open window, as there is no peer otherwise. The caller's copy shares its pixels
    // with the one kept here, so each photograph takes memory until the program ends.
    return neverFreed.emplace_back (juce::createSnapshotOfNativeWindow (getPeer()->getNativeHandle()));
}

void EditorWindow::childBoundsChanged (juce::Component* child)
{
    // The window follows an editor that changes its own size.
    setSize (child->getWidth(), child->getHeight());
}

void EditorWindow::userTriedToCloseWindow()
{
    // Only notes the wish; the owner asks wasClosed() and destroys the window.
    closed = true;
}

bool areEqual (const juce::Image& first, const juce::Image& second)
{
    if (first.getBounds() != second.getBounds() || first.getFormat() != second.getFormat())
        return false;

    const juce::Image::BitmapData a (first, juce::Image::BitmapData::readOnly);
    const juce::Image::BitmapData b (second, juce::Image::BitmapData::readOnly);
    // Compares only the bytes of the pixels, since a line may end in padding: 101 pixels of 3
    // bytes use 303 bytes, though the next line may start after 304.
    const auto lineLength = static_cast<size_t> (a.width * a.pixelStride);

    for (int y = 0; y < a.height; ++y)
        if (std::memcmp (a.getLinePointer (y), b.getLinePointer (y), lineLength) != 0)
            return false;

    return true;
}

bool hasDisplay()
{
    return ! juce::Desktop::getInstance().getDisplays().displays.isEmpty();
}

juce::Image takePicture (juce::AudioPluginInstance& plugin, const Sound& sound, float scale, juce::String& error)
{
    if (! hasDisplay())
    {
        error = "There is no display for the plug-in's window (tools/with-display gives one)";
        return {};
    }

    const EditorWindow window (plugin, scale, EditorWindow::Frame::none);

    if (! window.isOpen())
    {
        error = plugin.getName() + " has no window";
        return {};
    }

    // The display gives no picture of what lies beyond its edge, and ends the program that asks for one.
    if (const auto display = juce::Desktop::getInstance().getDisplays().getTotalBounds (false); ! display.contains (window.getScreenBounds()))
    {
        error = "The plug-in's window (" + window.getScreenBounds().toString() + ") is larger than the display (" + display.toString() + ")";
        return {};
    }

    juce::Image picture;

    // Meters may move for ever: after three seconds the picture is taken as it is.
    for (int attempt = 0; attempt < 30; ++attempt)
    {
        Platform::deliverMessagesFor (100);
        const auto previous = picture;
        picture = window.photograph();

        // The first round has nothing to compare with, so at least two photographs are taken. A
        // window of one colour counts as not drawn yet.
        if (previous.isValid() && areEqual (picture, previous) && ! isBlank (picture))
            break;
    }

    // Twice fills a display that shows some seconds. It runs far faster than it sounds.
    for (int i = 0; i < 2; ++i)
        render (plugin, sound);

    // Lets the editor handle its messages, so that it can draw what the rendering has changed.
    Platform::deliverMessagesFor (80);
    picture = window.photograph();

    if (! picture.isValid())
        error = "The system gives no picture of the plug-in's window";

    return picture;
}

}
