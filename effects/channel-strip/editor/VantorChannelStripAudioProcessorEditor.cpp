/*
 * Joins the processor, the faceplate, the preset box and the alert into one window. The
 * constructor builds the view, puts the alert's question in front of a preset change and hands the
 * view to the base class. A short timer then loads the default preset if the strip is still
 * untouched. The meter in the view gets its readings from the processor through readReduction.
 */
#include "effects/channel-strip/editor/VantorChannelStripAudioProcessorEditor.h"

#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "effects/channel-strip/editor/ChannelStripArtwork.h"
#include "kit/faceplate/preset-box/DropdownLNF.h"
#include "kit/faceplate/preset-box/VintageArrows.h"
#include "kit/widgets/ProTools.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor
{

namespace
{

// Starts from the common vintage arrow and replaces its images, size and shades. The same image
// serves for on and off.
CustomDrawableButton::Design arrowDesign (bool pointsRight)
{
    auto design = vintageArrowDesign (pointsRight);
    design.offImage = design.onImage = channelStripArtwork().getImage (pointsRight ? "preset-next" : "preset-previous");
    design.imageArea = { 6.0f, 10.0f };
    design.shades = { .normal = 0.695f, .over = 0.695f, .down = 0.0f };
    return design;
}

/** The interface reports a print instance's gain reduction only occasionally, so the last reading is kept. */
float readReduction (VantorChannelStripAudioProcessor& strip)
{
    // For other instances, reading and clearing are one step, so a peak stored between two polls
    // isn't lost, and each poll starts a new measurement.
    return strip.hostLink.isPrintInstance() ? strip.gainReductionPeak.load() : strip.gainReductionPeak.exchange (0.0f);
}

// Decides whether the default preset may be loaded. A single parameter away from its default is
// enough to prevent it; the small tolerance absorbs rounding of the normalised values.
bool isUntouched (const VantorChannelStripAudioProcessor& strip)
{
    const auto& parameters = strip.getParameters();
    const auto isAtDefault = [] (const auto* parameter) { return std::abs (parameter->getValue() - parameter->getDefaultValue()) < 1.0e-6f; };

    return ! strip.isHostedByChannelHost() && strip.getStateRevision() == 0 && strip.getPresetName().isEmpty()
           && std::all_of (parameters.begin(), parameters.end(), isAtDefault);
}

}

// The result goes to the base class's constructor, before the members of this class exist, so
// nothing here may use them.
EffectEditor::Design VantorChannelStripAudioProcessorEditor::makeDesign()
{
    auto design = vintageDesign ({ .productName = "Corvane ZRV",
                                   .extension = "ZRV",
                                   .listedExtension = "ZRVf",
                                   .listsSharedFolder = false,
                                   .renamesOldFiles = false });

    design.presetLook = { .box = std::make_unique<DropdownLNF> (channelStripArtwork().getImage ("preset-box")),
                          .previous = arrowDesign (false),
                          .next = arrowDesign (true) };
    return design;
}

// The meter calls the function while the view is being built, so strip has to be initialised
// before view.
VantorChannelStripAudioProcessorEditor::VantorChannelStripAudioProcessorEditor (VantorChannelStripAudioProcessor& processorToShow)
    : VintageEditor (processorToShow, makeDesign()),
      strip (processorToShow),
      view (strip.parameters, strip.bindable, [this] { return readReduction (strip); })
{
    if (hostIsProTools())
        buildControlHighlights();

    // The alert is added before the overlay of a disabled instance, so it stays below that overlay.
    alert.setAlwaysOnTop (true);
    // Added without being shown; ask makes it visible.
    addChildComponent (alert);

    // This click turns the warning on again after the user has switched it off in the alert.
    presets.presetDropdown.onShiftCtrlAltClick = [this] { presetStateChanged(); };
    // The preset loads only from the alert's yes callback, so a refusal leaves the current sound
    // and the warning's setting as they are.
    presets.askBeforeReplacing = [this] (std::function<void()> load) {
        alert.ask ([this, load = std::move (load)] (bool showsWarningAgain) {
            load();
            strip.setShowPresetWarning (showsWarningAgain);
        });
    };

    const auto box = view.plate.presetBox;
    // The box starts at x 633 and is 112 px wide, so the arrows start at x 624 and 748, 5 px below
    // its top.
    start (view, { .previous = { box.getX() - 9, box.getY() + 5, 10, 20 }, .box = box, .next = { box.getRight() + 3, box.getY() + 5, 10, 20 } });
    loadDefaultPresetSoon();
}

/** Until a VST3 window on Linux is attached, the framework runs timers on a thread of its own, and changes don't reach the
    DAW. So the preset waits for the first timer on the thread that has created the window.
*/
void VantorChannelStripAudioProcessorEditor::loadDefaultPresetSoon()
{
    constexpr int periodMs = 5;

    // The timer repeats because a call on another thread only returns. The thread's ID is taken
    // now, while the constructor runs on the window's thread.
    defaultPresetTimer.emplace (periodMs, ScopedTimer::Repeat::always, [this, windowThread = juce::Thread::getCurrentThreadId()] {
        if (juce::Thread::getCurrentThreadId() != windowThread)
            return;

        auto& window = *this; // the timer takes this function with it
        // Stopping the timer first means that the preset is loaded once at most. From here on only
        // the local reference may be used, not the captures.
        window.defaultPresetTimer.reset();

        // Checked now and not in the constructor, so that changes made during the wait count.
        if (isUntouched (window.strip))
            window.presets.loadDefaultPreset();
    });
}

void VantorChannelStripAudioProcessorEditor::buildControlHighlights()
{
    // The overlay takes the view's size at this moment, so the view needs its bounds before this
    // call.
    highlights.emplace (strip).setBounds (view.getLocalBounds());
    view.addAndMakeVisible (*highlights);
}

void VantorChannelStripAudioProcessorEditor::presetStateChanged()
{
    strip.setShowPresetWarning (true);
}

void VantorChannelStripAudioProcessorEditor::setControlHighlight (ParameterControlHighlightInfo info)
{
    // The overlay exists only in Pro Tools; elsewhere the call has no effect.
    if (highlights.has_value())
        highlights->setControlHighlight (info);
}

void VantorChannelStripAudioProcessorEditor::resized()
{
    VintageEditor::resized();
    // The alert is a child of the editor and not of the view, so it needs the window's full area
    // from here.
    alert.setBounds (getLocalBounds());
}

}
