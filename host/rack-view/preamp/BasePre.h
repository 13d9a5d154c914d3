#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/link/MeterReading.h"
#include "host/model/TreeWatch.h"
#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** The front of one preamp model, bound to an input. Its controls show what is stored, and write only what a person did. */
class BasePre : public juce::Component
{
public:
    const int modelId;

    /** Shows this input at once. With an invalid one the controls write nothing. */
    void setChannel (const juce::ValueTree& input);

    virtual void showReading (const MeterReading&) = 0;

    void paint (juce::Graphics&) override;

protected:
    /** The background is an image of the preamps' artwork. */
    BasePre (int modelIdToShow, const char* backgroundName);

    /** Sets all controls from the tree, without notification. */
    virtual void update() = 0;

    void addControl (juce::Component&, const juce::String& title, juce::Rectangle<int> area);

    /** A drag has no further effect once the input's level changes, since the other level has settings of its own. */
    void addKnob (juce::Slider&, const juce::String& title, juce::Rectangle<int> area, std::function<void (double position)> onTurn);

    const PreampModels::Active& getActive() const noexcept { return active; }

    /** The node with this model's gain and switches. Invalid while the input uses another model. */
    juce::ValueTree getModelTree() const;
    void write (const juce::Identifier& property, const juce::var& value);

    /** Positions run from 0 to 1, gains are in the model's display units. */
    float getGainPosition() const;
    float getGainAt (double position) const;
    void turnGainTo (double position);
    void resetGain();

private:
    void refresh();

    const char* const background;
    ImageScaler scaler;
    PreampModels::Active active { juce::ValueTree() };
    juce::ValueTree draggedSettings; // the settings that were in use when the current drag began
    juce::Range<float> gainRange;
    TreeWatch inputWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BasePre)
};

}
