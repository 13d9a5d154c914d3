#pragma once

#include "host/rack-view/slots/RackView.h"

namespace Vantor::Mirel
{

/** The three preamp models of one input; the chosen slot is the model in use. */
class PreampRack final : public RackView
{
public:
    explicit PreampRack (HostModel&);

    void setInput (const juce::ValueTree&);

    void resized() override;

private:
    const FxInstance* getChosenSlot() const override;
    void selectSlot (FxInstance&) override;

    TreeWatch inputWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PreampRack)
};

}
