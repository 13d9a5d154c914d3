/*
 * Draws one plate with six knob places in a row, headings for levers and power below them, and a
 * sill with a name plate at the foot. The upper plate is 300 high and the sill adds 46, which
 * fills the image's 346.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Panel.h"
#include "kit/faceplate/tube-eq/TubeEqDials.h"

namespace Vantor::Drawing
{

/** The plate of the gallery's vintage controls. */
void drawSample (ArtworkWriter& writer)
{
    Panel panel (770, 346);
    panel.addPlate ({ 770, 300 }, { .colour = juce::Colour (0xff4b4f55) });

    // Columns are 120 apart and 114 wide, so column 5 spans x 628 to 742.
    const auto place = [] (int column) { return juce::Rectangle<int> (28 + 120 * column, 36, 114, 114); };
    const char* captions[] = { "RING", "BUBBLE", "DISABLED", "THREE", "FIVE", "DISABLED" };

    for (int i = 0; i < 6; ++i)
    {
        panel.write (captions[i], captionType, place (i).toFloat().getCentreX(), 28.0f);

        // Columns 0 to 2 get level scales, column 3 three steps, and columns 4 and 5 five steps,
        // in the order of the captions.
        if (i < 3)
            panel.addLevelScale (place (i), TubeEqDials::level, 2);
        else if (i == 3)
            panel.addSelectorScale (place (i), TubeEqDials::threeSteps, { "A", "B", "C" });
        else
            panel.addSelectorScale (place (i), TubeEqDials::fiveSteps, { "A", "B", "C", "D", "E" });
    }

    panel.addHeading ("LEVERS", 40, 370, 178);
    panel.addHeading ("POWER", 400, 730, 178);

    panel.addSill ({ 0, 300, 770, 46 });
    drawNamePlate (panel.g, { 28, 312, 114, 23 }, "SAMPLE");
    writer.addPlate ("plate", panel.image);
}

}
