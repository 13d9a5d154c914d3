#pragma once

#include "artwork/drawing/ArtworkWriter.h"

namespace Vantor::Drawing
{

// Each window has a set of pictures, drawn in the file of its name. A new one needs a line here, a row
// in main.cpp, and vantor_add_artwork in the CMakeLists.txt of the library that shows it.
void drawBrannic (ArtworkWriter&);
void drawKit (ArtworkWriter&);
void drawParts (ArtworkWriter&);
void drawTypefaces (ArtworkWriter&);

}
