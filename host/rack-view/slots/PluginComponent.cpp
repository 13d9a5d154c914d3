#include "host/rack-view/slots/PluginComponent.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/Icons.h"
#include "host/processor/FxCatalogue.h"
#include "platform/HostedWindows.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int shortestIntervalMs = 5;

juce::AttributedString makeNotice (int effectType, LoadFailure failure)
{
    const auto* entry = FxCatalogue::find (effectType);
    const juce::String name (entry != nullptr && *entry->displayName != 0 ? entry->displayName : "This plug-in");
    juce::AttributedString notice;

    if (failure == LoadFailure::unavailable)
    {
        notice.append (name + " is not installed on your computer or you have an older version.\n\n", getRobotoRegularFont (24));
        notice.append ("To use " + name + " in Vantor Mirel:\n\n"
                           + "1. Quit Vantor Kestrel (if open)\n2. Quit your DAW (if open)\n3. Install " + name
                           + "\n4. Re-open your applications and Vantor Mirel",
                       getRobotoRegularFont (18));
    }
    else if (failure == LoadFailure::failed)
    {
        notice.append (name + " failed to load.\n\n", getRobotoRegularFont (24));
    }

    notice.setJustification (juce::Justification::centredTop);
    notice.setColour (juce::Colours::white);
    return notice;
}

}

PluginComponent::PluginComponent (Content contentToShow)
    : content (std::move (contentToShow)), notice (makeNotice (content.effectType, content.failure))
{
    setDescription (notice.getText());
}

PluginComponent::~PluginComponent()
{
    if (editor == nullptr)
        return;

    // A request to close may end only a text box or dialog of the effect. Its window must not outlast ours, so we ask again.
    constexpr int closeEditor = 15, maxNumDialogs = 3;
    editor.reset();

    for (int i = 0; i < maxNumDialogs && (i == 0 || Platform::hasChildWindow (getWindowHandle())); ++i)
        juce::VSTPluginFormat::dispatcher (content.plugin->instance.get(), closeEditor, 0, 0, nullptr, 0.0f);
}

void PluginComponent::openEditor (float scale)
{
    if (content.plugin == nullptr)
        return;

    Platform::ignoreErrorsOfClosedWindows();
    editor.reset (content.plugin->instance->createEditor());

    if (editor != nullptr)
    {
        addAndMakeVisible (*editor);
        setScale (scale);
    }
}

void PluginComponent::setScale (float scale)
{
    if (editor == nullptr)
        return;

    // The editor's bounds stay unscaled, since the framework scales them itself.
    editor->setScaleFactor (scale);
    resized();
    startTimer (shortestIntervalMs);
}

void PluginComponent::resized()
{
    if (editor != nullptr)
        editor->setBounds (getLocalBounds());
}

void PluginComponent::timerCallback()
{
    auto* const peer = getPeer();

    if (peer == nullptr)
        return;

    // On Linux an effect that paints or resizes its window while we move it puts it back to its old place. The framework
    // moves it again only when its bounds change.
    const auto& window = peer->getComponent();
    const auto scale = peer->getPlatformScaleFactor() * window.getDesktopScaleFactor();
    const auto place = window.getLocalArea (editor.get(), editor->getLocalBounds()).toDouble() * scale;
    const auto hasMoved = Platform::keepChildWindowAt (place.toNearestInt(), peer->getNativeHandle());

    startTimer (hasMoved ? shortestIntervalMs : std::min (getTimerInterval() + 1, 100));
}

void PluginComponent::paint (juce::Graphics& g)
{
    if (content.failure == LoadFailure::none)
        return;

    constexpr int signSize = 69;
    drawWarningSign (g, juce::Rectangle<int> (getWidth() / 2 - signSize / 2, 56, signSize, signSize).toFloat());
    notice.draw (g, { 108.0f, 160.0f, 540.0f, 319.0f });
}

}
