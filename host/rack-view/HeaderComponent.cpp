/*
 * Fills the header strip with a vertical gradient between two dark greys.
 */
#include "host/rack-view/HeaderComponent.h"

namespace Vantor::Mirel
{

void HeaderComponent::paint (juce::Graphics& g)
{
    g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xff1f1f1f), juce::Colour (0xff2e2e2e), getLocalBounds()));
    g.fillAll();
}

}
