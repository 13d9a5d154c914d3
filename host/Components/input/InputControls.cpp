/*
 * Shows and edits the level, gain or trim, pad and switches of one analog input. The input's tree
 * holds the state: user actions write to it, and the watch calls update(), which finds the active
 * preamp again and then refreshes visibility, model, pad, gain and switches. The knob and the
 * number box have two meanings, the preamp's gain at preamp levels and the trim at line levels, so
 * their handlers first ask hasPreampGain(). A level that doesn't suit the plugs is not written but
 * reported through onRefusal.
 */
#include "host/Components/input/InputControls.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/rules/mixers/RoundFaderValueSideEffects.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/Components/input/AnalogLevels.h"
#include "host/Components/input/GainBoxInputFilter.h"
#include "host/Components/input/InputHelp.h"
#include "host/Components/strip/NumberText.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <cmath>

namespace Vantor::Mirel
{

namespace
{

// Trims run from minus this value to plus this value, on the knob as well as for typed numbers.
constexpr auto maxTrimDb = 2.0;

/** Returns an input's entry in one of the description's lists, or an empty one for an input beyond the list. */
template <typename Entry>
Entry findEntry (const std::vector<Entry>& list, const juce::ValueTree& input)
{
    // An input without an index reads as 0 and so gets the first entry.
    const int index = input[Id::index];
    return juce::isPositiveAndBelow (index, list.size()) ? list[static_cast<size_t> (index)] : Entry();
}

juce::String getModelName (int modelId)
{
    constexpr const char* names[] = { "CD-MP", "VT-66", "VT-57" };
    return juce::isPositiveAndBelow (modelId, std::size (names)) ? names[modelId] : "%d";
}

std::function<void (const juce::var&)> selectIn (juce::ComboBox& menu)
{
    // The menu is set without a notification, or showing a stored code would run onChange as if
    // the user had chosen it. The function holds a reference, so the menu must outlive it.
    return [&menu] (int code) { menu.setSelectedId (code, juce::dontSendNotification); };
}

}

InputControls::InputControls (const juce::ValueTree& input, const DeviceDescription& description)
    : printKeys (description.lists.hasPrintFx ? std::make_unique<RackIndicator> (input, Rack::print) : nullptr),
      inputTree (input),
      activePreamp (input),
      hasPreampModels (description.lists.hasPreampModels),
      hasPad (findEntry (description.lists.inputSwitchFlags, input)),
      switches (description),
      analogLevel (Id::analogRefLevel, selectIn (analogLevelMenu)),
      referenceLevel (Id::digitalRefLevel, selectIn (referenceLevelMenu)),
      pad (Id::impedance, padButton),
      watch ({ .properties = { Id::analogRefLevel, Id::XLRPluggedIn, Id::TRSPluggedIn, Id::FrontTRSPluggedIn, Id::preampModel,
                               Id::pad, Id::gain, Id::trim_plus4, Id::trim_minus10, Id::trim_var },
               .children = true },
             [this] { update(); })
{
    addMenus (description.lists);
    describe (preampButton, "Preamp", InputHelp::preamp);

    for (auto* button : { &preampButton, &padButton })
    {
        button->setWantsKeyboardFocus (false);
        // The buttons start hidden, and updateVisibility() shows the one that applies.
        addChildComponent (button);
    }

    addGainControls();
    // On a device without print racks printKeys is null, and the framework then adds nothing.
    addAndMakeVisible (printKeys.get());
    addAndMakeVisible (switches);

    watch.attachTo (input);
    // This needs the filled menus, since it hides a menu by the number of its items.
    update();
}

void InputControls::addMenus (const DeviceDescriptionLists& lists)
{
    *analogLevelMenu.getRootMenu() = AnalogLevels::makeMenu (findEntry (lists.inputKindsPerInput, inputTree));

    // A zero in the list is no level, and a combo box can't use it as an id.
    for (const auto code : findEntry (lists.inputReferenceLevels, inputTree))
        if (code != 0)
            referenceLevelMenu.addItem (referenceLevelName (code), code);

    describe (analogLevelMenu, "Analog Level", InputHelp::analogLevel);
    describe (referenceLevelMenu, "Digital Reference Level", InputHelp::referenceLevel);
    // An analog level is checked against the plugs before it is written; a reference level is
    // written directly.
    analogLevelMenu.onChange = [this] { analogLevelChosen(); };
    referenceLevelMenu.onChange = [this] { referenceLevel.write (referenceLevelMenu.getSelectedId()); };

    for (auto* menu : { &analogLevelMenu, &referenceLevelMenu })
    {
        menu->setTooltip (menu->getTitle());
        addChildComponent (menu);
    }

    // The menus have their items by now, since a code can be shown only if an item has it as its
    // id.
    analogLevel.attachTo (inputTree);
    referenceLevel.attachTo (inputTree);
}

void InputControls::addGainControls()
{
    describe (gainKnob.knobSlider, "Gain Control", InputHelp::gain);
    gainKnob.knobSlider.onValueChange = [this] { setPositionFromUser (gainKnob.knobSlider.getValue()); };

    describe (gainBox, "Gain");
    // The permitted characters depend on the level and the preamp model, both of which can change,
    // so the box gets a function and not a fixed filter.
    gainBox.makeFilter = [this] { return makeGainFilter(); };
    gainBox.onEntry = [this] (double number) { gainTextEntered (number); };

    addChildComponent (gainKnob);
    addChildComponent (gainBox);
}

//==============================================================================
void InputControls::update()
{
    // Both are read before attach(), so that the values before and after it can be compared.
    const auto level = activePreamp.getKind(), modelId = activePreamp.getModelId();
    activePreamp.attach (inputTree);

    // A drag that is under way was meant for the gain of the previous level or preamp.
    if (activePreamp.getKind() != level || activePreamp.getModelId() != modelId)
        gainKnob.knobSlider.dropDrag();

    updateVisibility();
    updatePreampModel();
    updatePadState();
    updateGain();
    switches.update (activePreamp);
}

void InputControls::updateVisibility()
{
    const auto level = activePreamp.getKind();
    const auto trim = AnalogLevels::getTrimProperty (level);
    // A line level has a knob only if the input's tree holds its trim property. The variable level
    // can therefore have a knob, but it has no reference level.
    const auto hasKnob = hasPreampGain() || (trim.isValid() && inputTree.hasProperty (trim));
    const auto hasReference = level == InputKind::plus4dBu || level == InputKind::minus10dBV;

    // A menu with a single item leaves nothing to choose, so it stays hidden.
    analogLevelMenu.setVisible (analogLevelMenu.getNumItems() > 1);
    referenceLevelMenu.setVisible (referenceLevelMenu.getNumItems() > 1 && hasReference);
    padButton.setVisible (hasPreampGain() && hasPad && ! hasPreampModels); // it has the same place as the preamp's button
    gainKnob.setVisible (hasKnob);
    gainBox.setVisible (hasKnob);

    if (const auto showsPreamp = hasPreampGain() && hasPreampModels; showsPreamp != preampButton.isVisible())
    {
        preampButton.setVisible (showsPreamp);
        repaint(); // the button's caption
    }

    for (int position = 0; position < analogLevelMenu.getNumItems(); ++position)
        analogLevelMenu.setItemEnabled (position, AnalogLevels::looksAvailable (inputTree, position));
}

void InputControls::updatePreampModel()
{
    preampButton.setButtonText (getModelName (activePreamp.getModelId()));
    gainKnob.setModel (activePreamp.getModelId());
}

/** Follows the pad, which the interface that has one stores as its preamp's "impedance". */
void InputControls::updatePadState()
{
    const auto isInstrument = activePreamp.getKind() == InputKind::instrument;
    const auto canBePadded = isInstrument || activePreamp.getKind() == InputKind::mic;

    // At levels other than instrument and microphone the pad gets an invalid tree, which has no
    // property to follow.
    pad.attachTo (canBePadded ? activePreamp.getSettings().getChildWithName (Id::PreModelSkarn) : juce::ValueTree());
    padButton.setButtonText (isInstrument ? "PAD" : "PAD -10dB");
    describe (padButton, "Preamp Pad", isInstrument ? InputHelp::instrumentPad : InputHelp::microphonePad);
}

void InputControls::updateGain()
{
    if (hasPreampGain())
    {
        // The stored gain and the knob's gain both pass through roundValue() before they are
        // compared, so an exact comparison tells whether they are on the same step.
        const auto gain = RoundFaderValueSideEffects::roundValue (activePreamp, activePreamp.getGain());

        // The knob can stand between two steps, so that the small turns of a slow scroll add up.
        if (getGainAt (gainKnob.knobSlider.getValue()) != gain)
            gainKnob.setValue (activePreamp.getNormalisedGain());

        // Only this model shows tenths. For the others the point and the last digit are cut off,
        // so that 35.0 becomes 35.
        gainBox.show (activePreamp.getModelId() == PreampModels::vt57 ? formatTenths (gain) : formatTenths (gain).dropLastCharacters (2));
    }
    else if (const auto trim = AnalogLevels::getTrimProperty (activePreamp.getKind()); trim.isValid())
    {
        const double stored = inputTree[trim];
        // A stored value that is infinite or not a number is shown as 0 dB, and a missing one
        // reads as 0 as well.
        const auto trimDb = std::isfinite (stored) ? stored : 0.0;
        // The range of -2 to 2 dB is spread over the knob's 0 to 1, so 0.5 dB is at 0.625.
        gainKnob.setValue (juce::jmap (trimDb, -maxTrimDb, maxTrimDb, 0.0, 1.0));
        gainBox.show (formatTenths (trimDb));
    }
}

//==============================================================================
bool InputControls::hasPreampGain() const
{
    return isPreampInputKind (activePreamp.getKind());
}

double InputControls::getDefaultGainPosition() const
{
    const auto range = PreampModels::displayGainRange (activePreamp.getModelId(), activePreamp.getKind());
    // The default is clipped to the range first, so the position stays within 0 to 1. In a range
    // of 10 to 60, a default of 35 is at 0.5.
    const auto gain = range.clipValue (PreampModels::defaultDisplayGain (activePreamp.getModelId(), activePreamp.getKind()));
    // An empty range would lead to a division by zero.
    return range.isEmpty() ? 0.0 : (gain - range.getStart()) / range.getLength();
}

float InputControls::getGainAt (double position) const
{
    const auto range = activePreamp.getDisplayRange (true);
    // The position is mapped linearly, with 0 at the range's start and 1 at its end, and then
    // rounded to a gain that the preamp can have.
    return RoundFaderValueSideEffects::roundValue (activePreamp, juce::jmap (static_cast<float> (position), range.getStart(), range.getEnd()));
}

void InputControls::setPositionFromUser (double position)
{
    // At a line level, position 0.75 gives a trim of 1 dB.
    if (! hasPreampGain())
        return writeTrim (juce::jmap (position, -maxTrimDb, maxTrimDb));

    activePreamp.setGain (getGainAt (position));
    // This brings the number box up to date. The knob stays where the user has put it as long as
    // its position still rounds to the stored gain.
    updateGain();
}

void InputControls::gainTextEntered (double number)
{
    if (! hasPreampGain())
        return writeTrim (number);

    // A typed gain is not limited here, since the control application knows its range.
    const auto gain = RoundFaderValueSideEffects::roundValue (activePreamp, static_cast<float> (number));

    // Without a valid preamp in the tree, the typed number is dropped.
    if (auto preamp = activePreamp.getModel(); preamp.isValid())
        preamp.setProperty (Id::gain, static_cast<double> (gain), nullptr);
}

void InputControls::writeTrim (double trimDb)
{
    // Both the knob and the box end here, so this limit holds for either: a typed 3.5 is stored as
    // 2. At a level without a trim nothing is written.
    if (const auto trim = AnalogLevels::getTrimProperty (activePreamp.getKind()); trim.isValid())
        inputTree.setProperty (trim, juce::jlimit (-maxTrimDb, maxTrimDb, trimDb), nullptr);
}

std::unique_ptr<juce::TextEditor::InputFilter> InputControls::makeGainFilter() const
{
    // Only the model that shows tenths accepts a decimal point.
    if (hasPreampGain())
        return std::make_unique<GainBoxInputFilter> (activePreamp.getModelId() != PreampModels::vt57);

    // Four characters are enough for a trim such as -1.5. A number out of range, such as 9.9, can
    // still be typed and is limited by writeTrim().
    return std::make_unique<juce::TextEditor::LengthAndCharacterRestriction> (4, signedNumberCharacters);
}

void InputControls::analogLevelChosen()
{
    const auto level = analogLevelMenu.getSelectedId();
    const auto problem = AnalogLevels::findPlugProblem (inputTree, level);

    if (problem.isEmpty())
        return analogLevel.write (level);

    // The menu already shows the refused level, while the tree still has the old one, so the
    // display is taken back to that.
    analogLevel.refresh();
    juce::NullCheckedInvocation::invoke (onRefusal, "Invalid Analog Level", problem);
}

//==============================================================================
void InputControls::paint (juce::Graphics& g)
{
    g.setColour (HostPalette::switchCaption);
    g.setFont (getRobotoMediumFont());

    if (preampButton.isVisible())
        g.drawText ("Preamp", 0, 34, getWidth(), 14, juce::Justification::centred);

    // The caption fits only above two rows of switches: it ends at 182, and the keys start at 183.
    if (printKeys != nullptr && switches.getNumRows() == 2)
        g.drawText ("Print", 0, 168, getWidth(), 14, juce::Justification::centred);

    g.setColour (juce::Colours::black);
    g.fillRect (getLocalBounds().withHeight (1).toFloat());
}

void InputControls::resized()
{
    const auto centred = [this] (int y, int width, int height) { return juce::Rectangle<int> ((getWidth() - width) / 2, y, width, height); };
    // More than two rows start 28 px higher, which still leaves 4 px below the print keys, since
    // these then end at 181.
    const auto switchesTop = switches.getNumRows() > 2 ? 185 : 213;

    // The reference level is shown only at line levels, in the place that the preamp's button has at the others.
    analogLevelMenu.setBounds (centred (10, 60, 18));
    referenceLevelMenu.setBounds (centred (36, 60, 18));
    preampButton.setBounds (centred (47, 60, 18));
    padButton.setBounds (preampButton.getBounds());
    gainKnob.setBounds (centred (74, 60, 60));
    gainBox.setBounds (centred (144, 32, 16));
    switches.setBounds (centred (switchesTop, 52, switches.getNumRows() * InputSwitches::rowPitch));

    // With a third row of switches, the print rack's keys take the place of their caption.
    if (printKeys != nullptr)
        printKeys->setBounds (centred (switches.getNumRows() > 2 ? 163 : 183, 52, 18));
}

}
