/*
 * Maps sizes to heights for robotoFont(): the integer versions multiply by 1.1, the float versions
 * pass the height on unchanged.
 */
#include "host/LookAndFeels/Fonts.h"

#include "kit/widgets/KitFont.h"

namespace Vantor::Mirel
{

juce::Font getRobotoRegularFont (int size)
{
    // Size 9 gives 9.9, thus 10; size 14 gives 15.4, thus 15.
    return robotoFont (RobotoFace::regular, static_cast<float> (juce::roundToInt (size * 11 / 10.0)));
}

juce::Font getRobotoMediumItalicFont (int size)
{
    return robotoFont (RobotoFace::mediumItalic, static_cast<float> (size) * 1.1f);
}

juce::Font getRobotoBoldFont (float height)
{
    return robotoFont (RobotoFace::bold, height);
}

juce::Font getRobotoMediumFont (float height)
{
    return robotoFont (RobotoFace::medium, height);
}

}
