#pragma once

#include "artwork/drawing/ArtworkWriter.h"

namespace Vantor::Drawing
{

/** Adds the title of a modern window, "title-dark" and "title-light": the product's name, and below it what it is. */
void addModernTitle (ArtworkWriter&, const juce::String& name, const juce::String& kind);

}
