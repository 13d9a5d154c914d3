#include "host/processor/VantorParameterProxy.h"

#include "host/processor/FxCatalogue.h"

#include <utility>

namespace Vantor::Mirel
{

/** Uses what the proxy is bound to now, if anything. As long as there is a reader, nothing is freed. */
class VantorParameterProxy::Reader
{
public:
    explicit Reader (const VantorParameterProxy& proxy) noexcept : count (proxy.numReaders)
    {
        ++count;
        binding = proxy.binding;
    }

    ~Reader() { --count; }

    explicit operator bool() const noexcept { return binding != nullptr; }
    const Binding* operator->() const noexcept { return binding; }

private:
    std::atomic<int>& count;
    const Binding* binding;

    JUCE_DECLARE_NON_COPYABLE (Reader)
};

VantorParameterProxy::VantorParameterProxy (const juce::String& parameterId, const juce::String& parameterName, bool isAutomatable)
    : AudioProcessorParameterWithID (parameterId, parameterName, juce::AudioProcessorParameterWithIDAttributes().withAutomatable (isAutomatable))
{
}

VantorParameterProxy::~VantorParameterProxy()
{
    delete binding.load();
}

void VantorParameterProxy::bind (const Binding& newBinding) { exchange (std::make_unique<const Binding> (newBinding)); }
void VantorParameterProxy::unbind() { exchange (nullptr); }

void VantorParameterProxy::setSlotIndex (int newIndex)
{
    if (! isBound())
        return;

    auto moved = std::make_unique<Binding> (*binding.load());
    moved->slotIndex = newIndex;
    exchange (std::move (moved));
}

void VantorParameterProxy::exchange (std::unique_ptr<const Binding> newBinding)
{
    if (const auto* old = binding.exchange (newBinding.release()))
        retired.emplace_back (old);

    freeRetired();
}

void VantorParameterProxy::freeRetired()
{
    // Whoever still uses an old binding has been counted before it was taken out.
    if (numReaders == 0)
        retired.clear();
    else
        liveness.post ([this] { freeRetired(); });
}

float VantorParameterProxy::getValue() const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getValue() : value.load();
}

void VantorParameterProxy::setValue (float newValue)
{
    if (const Reader effect (*this); effect)
        effect->parameter->setValue (newValue);
    else
        value = newValue;

    changed = true;
}

float VantorParameterProxy::getDefaultValue() const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getDefaultValue() : 0.0f;
}

juce::String VantorParameterProxy::getName (int maximumLength) const
{
    const Reader effect (*this);

    if (! effect)
        return name.substring (0, maximumLength);

    const auto* entry = FxCatalogue::find (effect->effectType);
    const juce::String effectName (entry != nullptr ? entry->shortName : "");

    return ("Monitor FX " + juce::String (effect->slotIndex + 1) + ": " + effectName + ": " + effect->parameter->getName (64))
        .substring (0, maximumLength);
}

juce::String VantorParameterProxy::getLabel() const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getLabel() : juce::String();
}

int VantorParameterProxy::getNumSteps() const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getNumSteps() : AudioProcessorParameterWithID::getNumSteps();
}

bool VantorParameterProxy::isDiscrete() const
{
    const Reader effect (*this);
    return effect && effect->parameter->isDiscrete();
}

juce::String VantorParameterProxy::getText (float valueToShow, int) const
{
    // Hosted plug-ins can only tell the text of the value that they have.
    const Reader effect (*this);
    return effect ? effect->parameter->getCurrentValueAsText() : juce::String (valueToShow);
}

float VantorParameterProxy::getValueForText (const juce::String& text) const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getValueForText (text) : text.getFloatValue();
}

juce::String VantorParameterProxy::getCurrentValueAsText() const
{
    const Reader effect (*this);
    return effect ? effect->parameter->getCurrentValueAsText() : juce::String();
}

}
