#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>
#include <vector>

namespace Vantor
{

/** Binds a window's controls to parameters. What people do reaches the parameter at once; the other way the window's
    timer calls update, so that the audio thread never has to tell a window anything.

    A control takes its parameter's id, and a slider its range and its default too. Message thread.
*/
class ParameterAttachments
{
public:
    ParameterAttachments();
    ~ParameterAttachments();

    void createSliderAttachment (juce::Slider&, juce::RangedAudioParameter&);
    void createButtonAttachment (juce::Button&, juce::RangedAudioParameter&);
    void createComboBoxAttachment (juce::ComboBox&, juce::RangedAudioParameter&);

    /** Shows the values that have changed. */
    void update();

    /** Shows all values, as is needed after the range of a slider has changed. */
    void refresh();

    /** Lets go of all controls. */
    void clear();

private:
    class Attachment;
    class SliderAttachment;
    class ButtonAttachment;
    class ComboBoxAttachment;

    std::vector<std::unique_ptr<Attachment>> attachments;

    JUCE_DECLARE_NON_COPYABLE (ParameterAttachments)
};

}
