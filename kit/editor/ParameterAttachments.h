#pragma once

#include "kit/parameters/BindableParameter.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>
#include <vector>

namespace Vantor
{

/** Binds a window's controls to parameters.

    A user's change reaches the parameter at once, inside a gesture. In the other direction the window's timer calls
    update, so the audio thread never has to notify a window. A control takes its parameter's id, and a slider also takes
    its range and default. Message thread.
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

    /** Detaches all controls. */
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
