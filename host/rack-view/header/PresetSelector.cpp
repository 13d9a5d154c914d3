#include "host/rack-view/header/PresetSelector.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"
#include "host/LookAndFeels/PresetLNF.h"
#include "host/rack-view/header/RackPresets.h"
#include "kit/presets/PresetFiles.h"
#include "platform/FileManager.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

const PresetBox::Places places { .previous = { 0, 3, 6, 11 }, .box = { 10, 0, 103, 16 }, .next = { 117, 3, 6, 11 } };

CustomDrawableButton::Design makeArrow (Icon icon)
{
    const auto area = places.next.withZeroOrigin();
    const juce::Image image (juce::Image::ARGB, 2 * area.getWidth(), 2 * area.getHeight(), true);

    {
        juce::Graphics g (image);
        g.setColour (HostPalette::brightOutline);
        drawIcon (g, icon, image.getBounds().toFloat());
    }

    return { .offImage = image,
             .onImage = image,
             .imageArea = area.toFloat(),
             .shapeArea = area.toFloat(),
             .offColour = [] { return juce::Colours::transparentBlack; },
             .shades = { .normal = 0.0f, .over = -0.3f, .down = -0.5f } };
}

PresetDialogs::Voice voiceOf (DialogComponent& dialog)
{
    const auto ask = [&dialog] (const juce::String& sentence, const juce::String& answer, std::function<void()> onAnswer) {
        const auto onResult = [onAnswer = std::move (onAnswer)] (bool isAccepted, bool) {
            if (isAccepted)
                onAnswer();
        };

        dialog.ask ({ .title = "Confirm",
                      .message = DialogComponent::plainText (sentence),
                      .yesText = answer,
                      .noText = "Cancel",
                      .onResult = onResult });
    };

    return { .tell = [&dialog] (const juce::String& sentence) { dialog.tell ("Preset", sentence); }, .ask = ask };
}

}

PresetSelector::PresetSelector (HostModel& modelToUse, DialogComponent& dialog)
    : PresetBox ({ .box = std::make_unique<PresetLNF>(),
                   .previous = makeArrow (Icon::leftTriangle),
                   .next = makeArrow (Icon::rightTriangle) }),
      dialogs (RackPresets::getFolder(), RackPresets::userExtension, voiceOf (dialog)),
      model (modelToUse),
      watch ([this] { markModified(); }, [this] { followPresetName(); })
{
    dialogs.completeName = [] (const juce::File& typed) {
        return RackPresets::isUserPreset (typed) ? typed
                                                 : withFileName (typed, typed.getFileName() + "." + RackPresets::userExtension);
    };

    previousPresetButton.setName ("preset_left_button");
    nextPresetButton.setName ("preset_right_button");
    describe (previousPresetButton, "Previous preset");
    describe (nextPresetButton, "Next preset");
    describe (presetDropdown, "Preset", "Opens and saves the effects of the whole rack.");

    presetDropdown.setTextWhenNothingSelected ("None");
    presetDropdown.setWantsKeyboardFocus (false);
    addTo (*this, places);
}

void PresetSelector::paint (juce::Graphics&)
{
    if (! std::exchange (isListed, true))
        liveness.post ([this] { rebuildMenu(); });
}

void PresetSelector::setTree (const juce::ValueTree& rack)
{
    if (rack == watch.getRack())
        return;

    watch.attachTo (rack);
    followPresetName();
}

//==============================================================================
void PresetSelector::rebuildMenu()
{
    isListed = true;

    if (const auto folder = RackPresets::getFolder(); ! folder.exists())
        folder.createDirectory();

    juce::PopupMenu menu;
    presetFiles = RackPresets::addToMenu (menu, firstPresetId);
    menu.addItem (openId, "Open");
    menu.addItem (showFileId, "Show in Explorer");
    menu.addItem (saveId, "Save");
    menu.addItem (saveAsId, "Save As");
    setMenu (std::move (menu));

    if (currentFile == juce::File())
        currentFile = RackPresets::find (presetFiles, getPresetName());

    showName();
    updateMenuItems();
}

void PresetSelector::presetMenuItemChosen (int id)
{
    showName(); // instead of the chosen item's text, which would stay while a dialog is open

    switch (id)
    {
        case openId:
            dialogs.chooseToOpen ("Open Preset", [this] (const juce::File& file) {
                readPresetFile (file);
                rebuildMenu();
            });
            break;

        case showFileId:
            Platform::showInFileManager (currentFile);
            break;

        case saveId:
            // The box may have changed to another rack while the menu was open.
            if (presetDropdown.isItemEnabled (saveId))
                writePresetFile (currentFile);

            break;

        case saveAsId:
            dialogs.chooseToSave ("Save As", presetDropdown.getText(), [this] (const juce::File& file) {
                writePresetFile (file);
                rebuildMenu();
                juce::NullCheckedInvocation::invoke (onSavedAs);
            });
            break;

        default:
            readPresetFile (presetFiles[id - firstPresetId]);
            break;
    }
}

void PresetSelector::step (int direction)
{
    if (model.isChangingLink() || presetFiles.isEmpty())
        return;

    const auto position = presetFiles.contains (lastTriedFile) ? presetFiles.indexOf (lastTriedFile) : getPosition();

    if (position >= 0)
        readPresetFile (presetFiles[neighbour (position, direction, presetFiles.size())]);
    else
        readPresetFile (direction > 0 ? presetFiles.getFirst() : presetFiles.getLast());
}

//==============================================================================
void PresetSelector::readPresetFile (const juce::File& file)
{
    if (! file.existsAsFile())
        return rebuildMenu();

    const auto preset = RackPresets::read (file);

    if (! preset.isValid())
    {
        lastTriedFile = file;
        return dialogs.tellUnreadable (file);
    }

    if (! watch.getRack().isValid())
        return;

    watch.writeUnheard ([&] (juce::ValueTree& rack) {
        model.applyTransitionState (true);
        rack.removeAllChildren (nullptr);

        for (const auto& stored : preset)
        {
            juce::ValueTree slot ("fx" + juce::String (rack.getNumChildren()));
            slot.copyPropertiesAndChildrenFrom (stored, nullptr);
            rack.appendChild (slot, nullptr);
        }

        rack.setProperty (Id::preset, file.getFileName(), nullptr);
        model.applyTransitionState (false);
    });

    takeFile (file);
}

void PresetSelector::writePresetFile (const juce::File& file)
{
    if (! RackPresets::write (file, watch.getRack()))
        return dialogs.tellUnsaved();

    watch.writeUnheard ([&] (juce::ValueTree& rack) { rack.setProperty (Id::preset, file.getFileName(), nullptr); });
    takeFile (file);
}

/** Shows this file as the preset of the rack, which has not been modified since. */
void PresetSelector::takeFile (const juce::File& file)
{
    currentFile = file;
    lastTriedFile = juce::File();
    presetDropdown.setItalic (false);
    showName();
    updateMenuItems();
}

//==============================================================================
juce::String PresetSelector::getPresetName() const
{
    return watch.getRack()[Id::preset].toString();
}

void PresetSelector::followPresetName()
{
    takeFile (RackPresets::find (presetFiles, getPresetName()));
}

/** Returns the current preset's index in the list, or -1. A rack that names no preset counts as the factory's "Default". */
int PresetSelector::getPosition() const
{
    if (getPresetName().isEmpty())
        return presetFiles.indexOf (RackPresets::find (presetFiles, juce::String ("Default.") + RackPresets::factoryExtension));

    return presetFiles.indexOf (currentFile);
}

void PresetSelector::showName()
{
    if (const auto position = getPosition(); position >= 0)
        presetDropdown.setSelectedId (firstPresetId + position, juce::dontSendNotification);
    else
        presetDropdown.setText (getPresetName().upToLastOccurrenceOf (".", false, false), juce::dontSendNotification);
}

void PresetSelector::markModified()
{
    if (presetDropdown.isItalic())
        return;

    presetDropdown.setItalic (true);
    updateMenuItems();
}

void PresetSelector::updateMenuItems()
{
    const auto exists = currentFile.existsAsFile();
    presetDropdown.setItemEnabled (showFileId, exists);
    presetDropdown.setItemEnabled (saveId, exists && RackPresets::isUserPreset (currentFile) && presetDropdown.isItalic());
}

}
