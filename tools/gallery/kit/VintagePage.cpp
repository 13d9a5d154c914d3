#include "tools/gallery/kit/VintagePage.h"

namespace Vantor
{

const Artwork& sampleArtwork();

}

namespace Vantor::Gallery
{

VintagePage::VintagePage (Witness& witnessToTell)
    : witness (witnessToTell),
      faceplate ({ .image = sampleArtwork().getImage ("plate"), .presetBox = { 633, 313, 112, 20 } })
{
    using namespace TubeEqDials;

    // Six columns, 120 apart and 114 wide, which leaves gaps of 6: column 0 begins at 28, column 5
    // at 628.
    const auto place = [] (int column) { return juce::Rectangle<int> (28 + 120 * column, 36, 114, 114); };
    // Reaches the control through the faceplate's newest child, so it has to follow directly after
    // the call that adds the control.
    const auto disableLast = [this] { faceplate.getChildren().getLast()->setEnabled (false); };

    faceplate.addLevel (makeParameter (10.0f, 0.1f, 4.0f), { .title = "Ring", .area = place (0) });
    faceplate.addKnob (makeParameter (10.0f, 0.1f, 7.0f),
                       { .title = "Bubble",
                         .area = place (1),
                         .strip = { tubeEqArtwork(), level.strip },
                         .showsBubble = true,
                         .textStyle = ValueTextStyle::q });
    faceplate.addLevel (makeParameter (10.0f, 0.1f, 5.0f), { .title = "Disabled", .area = place (2) });
    disableLast();

    // The end of the range matches the dial: 0 to 2 in steps of 1 gives three positions, and 0 to
    // 4 gives five.
    faceplate.addFrequency (makeParameter (2.0f, 1.0f, 0.0f), { .title = "Three", .area = place (3), .dial = threeSteps });
    faceplate.addFrequency (makeParameter (4.0f, 1.0f, 3.0f), { .title = "Five", .area = place (4), .dial = fiveSteps });
    faceplate.addFrequency (makeParameter (4.0f, 1.0f, 2.0f), { .title = "Disabled", .area = place (5), .dial = fiveSteps });
    disableLast();

    faceplate.addInLever (makeParameter (1.0f, 1.0f, 1.0f), { 64, 180, 42, 118 }, "lever-down");
    faceplate.addInLever (makeParameter (1.0f, 1.0f, 0.0f), { 144, 180, 42, 118 }, "lever-down");
    // Has the same parameter range as its neighbours, but another image name.
    faceplate.addInLever (makeParameter (1.0f, 1.0f, 0.0f), { 224, 180, 42, 118 }, "lever-centre");
    faceplate.addInLever (makeParameter (1.0f, 1.0f, 1.0f), { 304, 180, 42, 118 }, "lever-down");
    disableLast();

    faceplate.addPower (makeParameter (1.0f, 1.0f, 0.0f), { 395, 189, 100, 100 }, { 470, 194, 90, 90 });
    faceplate.addPower (makeParameter (1.0f, 1.0f, 1.0f), { 590, 202, 74, 74 }, { 650, 194, 90, 90 });

    addAndMakeVisible (faceplate);

    presets.presetDropdown.setText ("As saved", juce::dontSendNotification);
    // Added after the faceplate, so that the box lies in front of it. Shifted by 170 to the left,
    // it begins at 463 and ends at 575, clear of the other one at 633.
    presets.addTo (*this, presetPlacesAround (faceplate.plate.presetBox.translated (-170, 0)));

    changedPresets.presetDropdown.setText ("Changed", juce::dontSendNotification);
    changedPresets.presetDropdown.setItalic (true);
    changedPresets.addTo (*this, presetPlacesAround (faceplate.plate.presetBox));

    setSize (faceplate.getWidth(), faceplate.getHeight());
}

BindableParameter& VintagePage::makeParameter (float end, float step, float value)
{
    // The id is the number of parameters so far, taken before the new one is added: "0", "1" and
    // so on. The list keeps earlier parameters in place, so the references handed out stay valid.
    return parameters.emplace_back (witness, juce::String (parameters.size()),
                                    juce::NormalisableRange<float> (0.0f, end, step), value);
}

}
