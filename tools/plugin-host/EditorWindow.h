#pragma once

#include "tools/plugin-host/Sound.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Hosting
{

/** A plug-in's editor in a window of its own, which keeps the editor's size. */
class EditorWindow final : public juce::Component
{
public:
    enum class Frame
    {
        none,
        titleBar
    };

    /** Opens the window, unless the plug-in has no editor or there is no display: isOpen() tells. */
    EditorWindow (juce::AudioPluginInstance& plugin, float scale, Frame frame);
    ~EditorWindow() override;

    [[nodiscard]] bool isOpen() const noexcept { return editor != nullptr; }

    /** Whether the user has closed the window; it stays until this object goes. */
    [[nodiscard]] bool wasClosed() const noexcept { return closed; }

    /** What the screen shows of the open window, with the windows of the system that lie inside it. */
    [[nodiscard]] juce::Image photograph() const;

private:
    void childBoundsChanged (juce::Component*) override;
    void userTriedToCloseWindow() override;

    std::unique_ptr<juce::AudioProcessorEditor> editor;
    bool closed = false;
};

/** Whether two pictures are the same, pixel by pixel. */
[[nodiscard]] bool areEqual (const juce::Image& first, const juce::Image& second);

/** Whether windows can be opened here at all. */
[[nodiscard]] bool hasDisplay();

/** Opens the editor, waits until it has drawn itself, plays the sound, and takes its picture at the display's resolution.
    Returns an invalid picture, and tells why in one line, when that can't be done. */
[[nodiscard]] juce::Image takePicture (juce::AudioPluginInstance& plugin, const Sound&, float scale, juce::String& error);

}
