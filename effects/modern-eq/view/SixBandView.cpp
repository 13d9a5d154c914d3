/*
 * Puts the equaliser view together with the title and, if there is a feed, the two analyser menus.
 * The equaliser fills the whole component, and the menus are added after it at fixed places.
 * update refreshes the equaliser first and then the menus.
 */
#include "effects/modern-eq/view/SixBandView.h"

#include "effects/modern-eq/view/SelvaneArtwork.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/Palette.h"

namespace Vantor
{

SixBandView::SixBandView (const EqualiserView::Parameters& parameters, AnalysisFeed* feed, bool& isRangeNarrow,
                          const EqualiserView::Design& design)
    : equaliser (parameters, feed, isRangeNarrow, design),
      analyserType (parameters.analyserType, { 1.0f, 2.0f, 3.0f }),
      analyserSpeed (parameters.analyserSpeed, { 1.0f, 2.0f, 3.0f })
{
    addAndMakeVisible (equaliser);
    // Opaque means that nothing behind is drawn, so paint has to fill the whole area.
    setOpaque (true);

    // Without a feed the menus are never added to the controls; update may still be called.
    if (feed == nullptr)
        return;

    analyzerTypeBox.setName ("Decay Dropdown");
    // The items pair with the steps 1, 2 and 3 of analyserType: Pre is 2 and Post is 3, the values
    // that SelvaneSound compares with.
    controls.add (analyzerTypeBox, analyserType,
                  { .caption = "Analyzer",
                    .area = { 683, 402, 62, 20 },
                    .captionArea = { 626, 402, 60, 20 },
                    .captionColour = Palette::text,
                    .items = { TRANS ("Off"), TRANS ("Pre"), TRANS ("Post") } });

    analyzerSpeedBox.setName ("Decay Speed Dropdown");
    // Fast, Slow and Hold pair with 1, 2 and 3 in the same way, so items and steps must keep the
    // same order and number.
    controls.add (analyzerSpeedBox, analyserSpeed,
                  { .caption = "Speed",
                    .area = { 683, 427, 62, 20 },
                    .captionArea = { 626, 427, 60, 20 },
                    .captionColour = Palette::text,
                    .items = { TRANS ("Fast"), TRANS ("Slow"), TRANS ("Hold") } });
}

void SixBandView::update (double sampleRate, float callsPerSecond)
{
    equaliser.update (sampleRate, callsPerSecond);
    controls.update();
}

void SixBandView::paint (juce::Graphics& g)
{
    g.fillAll (Palette::background);

    const auto title = selvaneArtwork().getImage (colourScheme == 1 ? "title-light" : "title-dark");
    // JUCE paints children after their parent, and the equaliser covers this area too, so the
    // title shows where the equaliser leaves it unpainted.
    g.drawImage (title, { 630.0f, 344.0f, 130.0f, 32.0f });
}

}
