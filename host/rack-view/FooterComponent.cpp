#include "host/rack-view/FooterComponent.h"

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

void FooterComponent::paint (juce::Graphics& g)
{
    g.fillAll (HostPalette::footer);
}

}
