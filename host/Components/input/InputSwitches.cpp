/*
 * Builds the six small keys of an analog input and binds each to a property in the input's tree.
 * The constructor fixes what depends on the interface: the number of rows and whether the group
 * and soft limit keys can appear. update() points the attachments at the active preamp's input and
 * then chooses the visible keys. resized() gives each key a fixed place, so hidden keys leave
 * gaps.
 */
#include "host/Components/input/InputSwitches.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/Components/input/InputHelp.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

/** The id of the preamp model whose high-pass also works at line levels. */
constexpr int modelWithLineHighPass = 9;

// Turns a line into a shape that can be filled. The pen adds 0.75 on each side, so the 13 by 8
// rings of groupSign() become 14.5 by 9.5.
juce::Path stroked (const juce::Path& line)
{
    juce::Path sign;
    juce::PathStrokeType (1.5f, juce::PathStrokeType::curved, juce::PathStrokeType::rounded).createStrokedPath (sign, line, {}, 4.0f);
    return sign;
}

juce::Path groupSign()
{
    juce::Path rings;
    rings.addEllipse (0.0f, 0.0f, 8.0f, 8.0f);
    rings.addEllipse (5.0f, 0.0f, 8.0f, 8.0f);
    return stroked (rings);
}

juce::Path polaritySign()
{
    juce::Path line;
    line.addEllipse (1.0f, 1.0f, 9.0f, 9.0f);
    line.startNewSubPath (0.0f, 11.0f);
    line.lineTo (11.0f, 0.0f);
    return stroked (line);
}

juce::Path highPassSign()
{
    juce::Path curve;
    curve.startNewSubPath (0.0f, 8.0f);
    curve.cubicTo (2.5f, 2.0f, 3.5f, 0.0f, 7.0f, 0.0f);
    curve.lineTo (12.0f, 0.0f);
    return stroked (curve);
}

// Works on a copy, since the design must be complete before the button in a Switch is constructed
// from it.
KeyButton::Design litWhilePressed (KeyButton::Design design)
{
    design.isLitWhilePressed = true;
    return design;
}

}

// The attachment takes the button, so the button must stay declared before it in Switch.
InputSwitches::Switch::Switch (const juce::Identifier& property, KeyButton::Design design)
    : button (litWhilePressed (std::move (design))), attachment (property, button)
{
}

InputSwitches::InputSwitches (const DeviceDescription& description)
    : showsGroupButton (description.lists.showsGroupButton),
      showsSoftLimit (description.lists.showsSoftLimit),
      numRows (InterfaceTraits::find (GlueTree::getModel (description.device)).showsImpedanceAndHighPass ? 3 : 2),
      phantom (Id::phantom, { .name = "phantom_button", .text = "48V", .onColour = HostPalette::preamp }),
      group (Id::group, { .name = "group_button", .sign = groupSign(), .onColour = HostPalette::level }),
      softLimit (Id::softLimit, { .name = "soft_limit_button", .text = "SL" }),
      phase (Id::polarityInvert, { .name = "phase_button", .sign = polaritySign() }),
      impedance (Id::impedance, { .name = "impedance_button", .text = juce::String::charToString (0x3a9) }),
      highPass (Id::hpf, { .name = "lpf_button", .sign = highPassSign() })
{
    describe (phantom.button, "48V Phantom Power", InputHelp::phantom);
    describe (group.button, "Group", InputHelp::group);
    describe (softLimit.button, "Soft Limit", InputHelp::softLimit);
    describe (phase.button, "Polarity Invert", InputHelp::polarity);
    describe (impedance.button, "Impedance Switch", InputHelp::impedance);
    describe (highPass.button, "High pass filter switch", InputHelp::highPass);

    // addChildComponent() doesn't make the keys visible; that is left to update().
    for (auto* each : { &phantom, &group, &softLimit, &phase, &impedance, &highPass })
        addChildComponent (each->button);
}

void InputSwitches::update (const PreampModels::Active& preamp)
{
    const auto input = preamp.getInput();
    const auto isMic = preamp.getKind() == InputKind::mic;
    const auto hasPreamp = isPreampInputKind (preamp.getKind());

    // The phantom property lives in the input's micSettings child, not on the input itself.
    // Without such a child, getChildWithName() returns an invalid tree.
    phantom.attachment.attachTo (input.getChildWithName (Id::micSettings));

    for (auto* each : { &group, &softLimit, &phase, &impedance, &highPass })
        each->attachment.attachTo (input);

    phantom.button.setVisible (isMic);
    group.button.setVisible (hasPreamp && showsGroupButton);
    softLimit.button.setVisible (showsSoftLimit && input.hasProperty (Id::softLimit));
    phase.button.setVisible (input.hasProperty (Id::polarityInvert));
    impedance.button.setVisible (numRows > 2 && isMic && input.hasProperty (Id::impedance));
    // Without a preamp level the key stays only for model 9; other models lose it there even if
    // the input has the property.
    highPass.button.setVisible (numRows > 2 && input.hasProperty (Id::hpf)
                                && (hasPreamp || preamp.getModelId() == modelWithLineHighPass));
}

void InputSwitches::resized()
{
    auto place = 0;

    for (auto* each : { &phantom, &group, &softLimit, &phase, &impedance, &highPass })
    {
        // The integer division must come before the multiplication: impedance has place 4 and sits
        // at the left with y = 4 / 2 * 28 = 56, and highPass with place 5 shares that row at the
        // right.
        each->button.setBounds (place % 2 == 0 ? 0 : getWidth() - keySize, place / 2 * rowPitch, keySize, keySize);
        ++place;
    }
}

}
