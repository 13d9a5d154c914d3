#pragma once

#include "host/model/HostModel.h"

namespace Vantor::Mirel
{

/** The strip along the bottom of the window. */
class FooterComponent final : public juce::Component
{
public:
    explicit FooterComponent (HostModel&) {}

    void paint (juce::Graphics&) override;
};

}
