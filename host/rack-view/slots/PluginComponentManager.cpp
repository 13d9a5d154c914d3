#include "host/rack-view/slots/PluginComponentManager.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/FxCatalogue.h"
#include "host/rack-view/slots/RackEditing.h"
#include "platform/HostedWindows.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

PluginComponentManager::PluginComponentManager (HostModel& modelToShow, Rack rackToShow)
    : model (modelToShow),
      rack (rackToShow),
      scale (getDesktopScaleFactor()),
      rackWatch ({ .properties = { Id::visibleIdx }, .children = true }, [this] { followRack(); })
{
    followRack();
}

void PluginComponentManager::setScale (float newScale)
{
    scale = newScale;

    if (holder != nullptr)
        holder->setScale (scale);
}

void PluginComponentManager::followRack()
{
    auto node = model.getRack (rack);
    const auto numBefore = std::exchange (numSlots, node.getNumChildren());
    const auto hasGrown = node == rackWatch.getNode() && numSlots > numBefore;

    rackWatch.attachTo (node);
    triggerAsyncUpdate();

    // Each new slot moves the choice on by one, so a preset or a copy ends at its last slot. After a removal the loader chooses.
    if (hasGrown)
        node.setProperty (Id::visibleIdx, juce::jlimit (-1, numSlots - 2, static_cast<int> (node[Id::visibleIdx])) + 1, nullptr);
}

PluginComponent::Content PluginComponentManager::findContent() const
{
    const auto node = model.getRack (rack);
    const int index = node[Id::visibleIdx];
    const auto slot = node.getChild (index);

    if (! slot.isValid() || ! isVisible())
        return {};

    if (auto plugin = model.getPlugin (rack, index))
        return { .plugin = std::move (plugin) };

    const int storedType = slot[Id::pluginType];
    const auto type = rack == Rack::print ? FxCatalogue::printVariantOf (storedType) : storedType;
    return { .effectType = type, .failure = model.getLoadFailure (rack, type) };
}

void PluginComponentManager::showVisibleSlot()
{
    // Nothing can be added to a full rack, so it shows a slot instead of the FxSelector.
    if (auto node = model.getRack (rack); node.getNumChildren() >= RackEditing::maxNumSlots && node[Id::visibleIdx].equals (-1))
        node.setProperty (Id::visibleIdx, 0, nullptr);

    auto content = findContent();

    if (holder != nullptr && holder->content == content)
        return;

    holder.reset(); // before the new one, since a plug-in can't open two windows

    // The framework would mistake a window that still exists, such as the other rack's, for the new one. The timer retries.
    if (Platform::hasChildWindow (getWindowHandle()))
        return;

    holder = std::make_unique<PluginComponent> (std::move (content));
    resized();
    addAndMakeVisible (*holder);
    holder->openEditor (scale);
}

void PluginComponentManager::resized()
{
    constexpr int effectHeight = 468;

    if (holder != nullptr)
        holder->setBounds (getLocalBounds().withHeight (std::min (getHeight(), effectHeight)));
}

void PluginComponentManager::visibilityChanged()
{
    triggerAsyncUpdate();

    if (isVisible())
        startTimer (100);
    else
        stopTimer();
}

void PluginComponentManager::timerCallback()
{
    followDisplay();
    showVisibleSlot();
}

/** Closes the effect's window when ours moves to another display. It learns the display's resolution only when it opens. */
void PluginComponentManager::followDisplay()
{
    const auto* display = isShowing() ? juce::Desktop::getInstance().getDisplays().getDisplayForRect (getScreenBounds()) : nullptr;

    if (display == nullptr)
        return;

    if (const auto before = std::exchange (displayArea, display->userArea); ! before.isEmpty() && before != displayArea)
        holder.reset();
}

}
