#pragma once

#include "kit/widgets/OwnedLookAndFeel.h"
#include "rack/editor/widgets/Faderlnf.h"

namespace Vantor::Rack
{

/** The rack's upright level fader, at first from -60 to 6 dB. An Alt-click returns it to 0. */
class Fader final : public juce::Slider
{
public:
    Fader();

    void setCapImage (const juce::Image&);

    void mouseUp (const juce::MouseEvent&) override;
    void lookAndFeelChanged() override;

private:
    OwnedLookAndFeel<Faderlnf> faderLook { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Fader)
};

}
