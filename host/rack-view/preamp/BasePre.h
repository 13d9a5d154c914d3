#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/link/MeterReading.h"
#include "host/model/TreeWatch.h"
#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** The front of one preamp model, bound to an input. Its controls show what is stored, and write only the user's edits. */
class BasePre : public juce::Component
{
public:
    const int modelId;

    /** Shows the settings of this input. While it is invalid, the controls write nothing. */
    void setChannel (const juce::ValueTree& input);

    virtual void showReading (const MeterReading&) = 0;

    void paint (juce::Graphics&) override;

protected:
    /** `backgroundName` is the name of an image in preampArtwork. */
    BasePre (int modelIdToShow, const char* backgroundName);

    /** Sets all controls from the tree, without notification. */
    virtual void update() = 0;

    void addControl (juce::Component&, const juce::String& title, juce::Rectangle<int> area);

    /** Adds a knob. A drag has no further effect once the input's level changes, since each level has its own settings. */
    void addKnob (juce::Slider&, const juce::String& title, juce::Rectangle<int> area, std::function<void (double position)> onTurn);

    const PreampModels::Active& getActive() const noexcept { return active; }

    /** Returns the node with this model's gain and switches, or an invalid one while the input uses another model. */
    juce::ValueTree getModelTree() const;
    void write (const juce::Identifier& property, const juce::var& value);

    // Positions of the gain knob run from 0 to 1. Gains are in the units that the model's scale shows.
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
