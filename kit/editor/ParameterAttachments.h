#pragma once

#include "kit/parameters/BindableParameter.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>
#include <vector>

namespace Vantor
{

/** Binds a window's controls to parameters. What people do reaches the parameter at once, as a whole gesture; the
    other way the window's timer calls update, so that the audio thread never has to tell a window anything.

    A control takes its parameter's id, and a slider its range and its default too. Message thread.
*/
class ParameterAttachments
{
public:
    ParameterAttachments();
    ~ParameterAttachments();

    void createSliderAttachment (juce::Slider&, BindableParameter&);
    void createButtonAttachment (juce::Button&, BindableParameter&);
    void createComboBoxAttachment (juce::ComboBox&, BindableParameter&);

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
