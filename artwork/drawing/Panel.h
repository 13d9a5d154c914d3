#pragma once

#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Scale.h"
#include "kit/faceplate/Dial.h"

namespace Vantor::Drawing
{

/** A plate's lacquer, with the ink and edge highlight that suit it. */
struct Paint
{
    juce::Colour colour;
    Ink ink = ivoryInk;
    float edgeLight = 0.16f;
    float skin = 0.075f; // strength of the texture; light paint needs less, or it looks like leather
};

/** The front of a vintage device while it is drawn. Lengths are px. It writes in the ink of what was painted last, so
    finish the plate before the sill.
*/
class Panel : public Canvas
{
public:
    Panel (int width, int height) : Canvas (width, height, true) {}

    void addPlate (juce::Rectangle<int> area, const Paint&);
    void addSill (juce::Rectangle<int> area);

    /** The text's left end, middle or right end stands at x. */
    void write (const juce::String& text, const Type&, float x, float baseline,
                juce::Justification = juce::Justification::horizontallyCentred);

    /** Adds a horizontal or vertical hairline in faint ink. */
    void addRule (juce::Rectangle<int> line);

    /** A heading in the middle of a rule that spans its controls. */
    void addHeading (const juce::String& text, int left, int right, int baseline);

    /** The circled i that marks where the version is shown. */
    void addInfoMark (juce::Point<float> centre);

    void addScrew (juce::Point<float> centre, float angle);
    void addCoolingSlots (juce::Rectangle<int> area);

    /** The shadow of a round knob whose frames the window shows in this area. */
    void addKnobShadow (juce::Rectangle<int> area, float heightAbovePlate);

    /** The figures from 0 to 10 around a bakelite knob, and its shadow. */
    void addLevelScale (juce::Rectangle<int> area, const Dial&, int stepsBetweenFigures, const Type& = figureType);

    /** One figure for each position of a pointer knob. The marks start at so many radii: wide figures must keep close
        to the knob to stay in the ring that takes clicks.
    */
    void addSelectorScale (juce::Rectangle<int> area, const Dial&, const juce::StringArray& figures,
                           const Type& = figureType, float start = 1.04f);

    Ink ink = ivoryInk;
};

/** Figures spread evenly over the travel of a knob whose frames the window shows in this area. */
Scale makeScale (juce::Rectangle<int> area, const Dial&, const juce::StringArray& figures, int stepsBetweenFigures);

}
