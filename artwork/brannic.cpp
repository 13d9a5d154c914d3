/*
 * Passes the writer and a two-word title on to addModernTitle.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/ModernTitle.h"

namespace Vantor::Drawing
{

void drawBrannic (ArtworkWriter& writer)
{
    addModernTitle (writer, "Brannic", "Compressor");
}

}
