/*
 * Passes the effect's name and kind to the shared title drawing.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/ModernTitle.h"

namespace Vantor::Drawing
{

void drawSelvane (ArtworkWriter& writer)
{
    addModernTitle (writer, "Selvane 6", "Equaliser");
}

}
