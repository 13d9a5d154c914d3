#pragma once

#include "host/Components/DialogComponent.h"
#include "host/model/HostModel.h"

namespace Vantor::Mirel
{

/** The strip across the top of the window. It follows the model by itself. */
class HeaderComponent final : public juce::Component
{
public:
    static constexpr int height = 40;

    HeaderComponent (HostModel&, DialogComponent&) {}

    void paint (juce::Graphics&) override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (HeaderComponent)
};

}
