#pragma once

#include "kit/widgets/OwnedLookAndFeel.h"
#include "rack/editor/widgets/Faderlnf.h"

namespace Vantor::Rack
{

/** A vertical level fader, from -60 to 6 dB unless it is given another range. An Alt-click sets it to 0 dB. */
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
