/*
 * Forms the common part of an effect's window: its size, colour scheme, preset box, footer, and
 * the overlay that covers it while the effect is disabled. The constructor prepares the parts, and
 * start() adds them and starts the timer once the derived window is ready. From then on update()
 * polls the link, the scheme and the processor's state revision, and passes the values on through
 * showValues().
 */
#include "kit/effect/editor/EffectEditor.h"

#include "kit/editor/DefaultTypeface.h"
#include "kit/effect/EffectProcessor.h"
#include "kit/widgets/KeyboardFocus.h"
#include "kit/widgets/Palette.h"
#include "platform/HostedWindows.h"

#include <utility>

namespace Vantor
{

namespace
{

constexpr auto schemeSetting = "darkmode"; // older versions wrote it with this meaning: true is the light scheme

std::vector<const BindableParameter*> findSoundParameters (EffectProcessor& effect, const juce::StringArray& viewParameters, bool withBypass)
{
    std::vector<const BindableParameter*> found;

    for (const auto* parameter : effect.getParameters())
    {
        const auto& bindable = effect.bindable[*parameter];

        // View parameters are left out, so changing one doesn't mark the preset as changed. The
        // bypass counts only if the design says so.
        if ((withBypass || parameter != effect.getBypassParameter()) && ! viewParameters.contains (bindable.getId()))
            found.push_back (&bindable);
    }

    return found;
}

}

EffectEditor::EffectEditor (EffectProcessor& effectToShow, Design design)
    : AudioProcessorEditor (effectToShow),
      presets (effectToShow, std::move (design.presets),
               findSoundParameters (effectToShow, design.viewParameters, design.bypassChangesPreset),
               questions, std::move (design.presetLook)),
      effect (effectToShow),
      isCoveredUntilLinked (design.isCoveredUntilLinked),
      hasFixedSize (design.sizing == Sizing::fixed || effect.isHostedByChannelHost()) // VantorMirel's rack fits only one size
{
    colourScheme = effect.settingsFile.getBool (schemeSetting, false) ? 1 : 0;

    // In VantorMirel's rack there is no footer, so the pointer stays null and the layout below
    // must check it.
    if (design.hasFooter && ! effect.isHostedByChannelHost())
        footer = std::make_unique<ModernFooter> (effect.getVersion(), [this] (int scheme) { chooseScheme (scheme); });

    makeLabelFontTheDefault();
    tooltips.setOpaque (false); // tooltips have round corners
    setOpaque (true);
}

EffectEditor::~EffectEditor()
{
    // The callback captures this window, while the link lives on in the effect.
    effect.hostLink.onEnablementChange = nullptr;
}

void EffectEditor::start()
{
    // With a menu or a text box open, this window outlasts the one in which it lies.
    Platform::ignoreErrorsOfClosedWindows();

    if (footer != nullptr)
        addAndMakeVisible (*footer);

    addChildComponent (questions);
    addChildComponent (overlay);
    questions.setAlwaysOnTop (true);
    overlay.setAlwaysOnTop (true);
    addAndMakeVisible (clickGuard);

    // Until VantorMirel has sent its link command, it is unknown whether the effect is enabled.
    waitsForHost = effect.followsHost() && effect.isHostedByChannelHost() && ! effect.hostLink.isEstablished();
    // While waiting, the design decides whether the window is covered; update() corrects this as
    // soon as the link is there.
    overlay.setVisible (waitsForHost ? isCoveredUntilLinked : ! effect.isInstanceEnabled());
    effect.hostLink.onEnablementChange = [this] (bool isEnabled) { overlay.setVisible (! isEnabled); };

    clearDescendantFlag (*this);
    // Noted before the values are shown, so a state that arrives in between is noticed by the next
    // update().
    shownRevision = effect.getStateRevision();
    applyWindowSize();
    applyScheme();
    showValues (true);
    timer.start();
}

void EffectEditor::update()
{
    if (waitsForHost && effect.hostLink.isEstablished())
    {
        waitsForHost = false;
        overlay.setVisible (! effect.isInstanceEnabled());
    }

    if (shownScheme != colourScheme)
        applyScheme();

    presets.update();

    // Leaves the revision unnoted during a restore, so the finished state is still seen as a
    // replacement afterwards.
    if (effect.isRestoring())
        return;

    const auto revision = effect.getStateRevision();
    const auto wasReplaced = std::exchange (shownRevision, revision) != revision;

    // The window size belongs to the state, so a replaced state can bring another one.
    if (wasReplaced)
        applyWindowSize();

    showValues (wasReplaced);
}

bool EffectEditor::isStateSettled() const
{
    // False as well when a new state is complete but update() has not yet shown it.
    return ! effect.isRestoring() && effect.getStateRevision() == shownRevision;
}

void EffectEditor::applyWindowSize()
{
    const auto standard = effect.getDefaultWindowSize();
    const auto stored = effect.getWindowSize();

    // The controls need their room, and a window that is larger than any screen can't be used.
    const auto isSensible = stored.x >= standard.x && stored.y >= standard.y && stored.x <= 4 * standard.x && stored.y <= 4 * standard.y;
    // With a standard of 800 x 500, up to 3200 x 2000 is accepted. If one side is out of range,
    // both fall back to the standard.
    const auto size = isSensible && ! hasFixedSize ? stored : standard;

    // The stored size doesn't include the footer, which is added here and taken off again in
    // getMainArea().
    setSize (size.x, size.y + (footer != nullptr ? ModernFooter::height : 0));
}

// Setting the size calls this method again only if the size really changes, so the correction
// comes to rest after one more round.
void EffectEditor::resized()
{
    // At some scales the framework hands the window its size rounded up. Kept, it would be rounded up again, and the window would grow.
    applyWindowSize();

    if (footer != nullptr)
        footer->setBounds (getLocalBounds().removeFromBottom (ModernFooter::height));

    questions.setBounds (getLocalBounds());
    overlay.setBounds (getLocalBounds());
}

juce::Rectangle<int> EffectEditor::getMainArea() const
{
    return getLocalBounds().withTrimmedBottom (footer != nullptr ? ModernFooter::height : 0);
}

void EffectEditor::applyScheme()
{
    // Noted first, so that update() doesn't apply the same scheme again.
    shownScheme = colourScheme;
    tooltipLook->setColour (juce::TooltipWindow::backgroundColourId, Palette::entryBackground);
    tooltipLook->setColour (juce::TooltipWindow::textColourId, Palette::messageText);
    tooltipLook->setColour (juce::TooltipWindow::outlineColourId, Palette::outline);
    sendLookAndFeelChange();
    repaint();
}

void EffectEditor::chooseScheme (int newScheme)
{
    colourScheme = newScheme;
    // Windows that are opened later read this setting in their constructor; 1 is the light scheme.
    effect.settingsFile.setBool (schemeSetting, newScheme == 1);
    applyScheme();
}

int EffectEditor::getControlParameterIndex (juce::Component& component)
{
    // Climbs from the component towards the window, since the mouse may be over a part of a
    // control, such as a label in a knob. The first component whose id is that of a parameter
    // decides; -1 means that none was found.
    for (const auto* control = &component; control != nullptr && control != this; control = control->getParentComponent())
        if (const auto* parameter = effect.parameterState.getParameter (control->getComponentID()))
            return parameter->getParameterIndex();

    return -1;
}

}
