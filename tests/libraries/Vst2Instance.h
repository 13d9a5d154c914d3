#pragma once

#include <juce_audio_basics/juce_audio_basics.h>
#include <juce_graphics/juce_graphics.h>

#include <functional>
#include <memory>

namespace Vantor::Test
{

/** A VST2 plug-in as a DAW with several threads uses it: every call is made on the thread that asks for it. */
class Vst2Instance
{
public:
    /** Loads the library and creates the plug-in. */
    explicit Vst2Instance (const juce::File& library);

    /** Closes the plug-in, which may still have its window. */
    ~Vst2Instance();

    /** Opens the plug-in's window in one of the DAW's. */
    void show();

    /** What the DAW does many times a second for an open window. */
    void idle();

    void click (juce::Point<int> place);

    /** Presses the mouse, and never tells the plug-in that it goes up. */
    void press (juce::Point<int> place);

    /** What the DAW does when the plug-in tells it that a control has been grabbed. */
    std::function<void()> onGrab;

    /** Closes the window, and returns whether the plug-in has deleted its own. */
    bool hide();

    void setParameter (int index, float value);

    /** Usually DAWs set the rate first. */
    void setSampleRate (double);
    void switchOn();

    /** Processes a stereo block in place. */
    void play (juce::AudioBuffer<float>&);

    [[nodiscard]] juce::MemoryBlock save();
    void restore (juce::MemoryBlock state);

private:
    struct Interface;
    struct Window;

    void sendMouseButton (int type, juce::Point<int> place);

    const std::unique_ptr<Interface> plugin;
    std::unique_ptr<Window> window;
};

}
