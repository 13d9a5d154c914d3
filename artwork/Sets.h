#pragma once

#include "artwork/drawing/ArtworkWriter.h"

namespace Vantor::Drawing
{

// Each window has a set of pictures, drawn in the file of its name. A new one needs a line here, a row
// in main.cpp, one in CMakeLists.txt, and vantor_add_artwork where the library that shows it is made.
void drawBrannic (ArtworkWriter&);
void drawChannel (ArtworkWriter&);
void drawChannelStrip (ArtworkWriter&);
void drawKit (ArtworkWriter&);
void drawKln4 (ArtworkWriter&);
void drawMirel (ArtworkWriter&);
void drawParts (ArtworkWriter&);
void drawPreamp (ArtworkWriter&);
void drawPreampKnobs (ArtworkWriter&);
void drawRack (ArtworkWriter&);
void drawRackCards (ArtworkWriter&);
void drawRtv2c (ArtworkWriter&);
void drawSample (ArtworkWriter&);
void drawTubeEq (ArtworkWriter&);
void drawSelvane (ArtworkWriter&);
void drawTypefaces (ArtworkWriter&);
void drawVell5c (ArtworkWriter&);

}
