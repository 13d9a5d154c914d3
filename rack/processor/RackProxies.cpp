#include "rack/processor/RackProxies.h"

#include <algorithm>
#include <optional>

namespace Vantor::Rack
{

namespace
{

constexpr int proxyCount = 128;
constexpr int noProxy = -1;

std::vector<RackSubProcessorParameter*> publicParametersOf (const FXProcessor& effect)
{
    std::vector<RackSubProcessorParameter*> parameters;

    for (const auto& parameter : effect.getEffectParameters())
        if (! parameter->isPrivate)
            parameters.push_back (parameter.get());

    return parameters;
}

std::optional<int> numberAt (const EncodableArray* numbers, size_t index)
{
    if (numbers != nullptr && index < numbers->elements.size())
        if (const auto* number = dynamic_cast<const EncodableValue<int>*> (numbers->elements[index].get()))
            return number->value;

    return {};
}

}

RackProxies::RackProxies (juce::AudioProcessor& processor, juce::ChangeListener& listener)
{
    for (int i = 0; i < proxyCount; ++i)
    {
        proxies.push_back (new VantorParameterProxy ("parameterID" + juce::String (i), "parameterName" + juce::String (i)));
        processor.addParameter (proxies.back());
        proxies.back()->addChangeListener (&listener);
    }
}

RackProxies::~RackProxies()
{
    for (auto* proxy : proxies)
    {
        proxy->removeAllChangeListeners();
        proxy->unbind();
        proxy->updateGesture();
    }
}

void RackProxies::bind (const std::vector<Request>& requests)
{
    std::vector<UnboundParameter> others; // bound last, so that they don't take a proxy that another parameter had

    for (const auto& request : requests)
    {
        const auto parameters = publicParametersOf (*request.effect);

        for (size_t i = 0; i < parameters.size(); ++i)
        {
            const auto number = numberAt (request.numbers, i);
            auto* proxy = number && *number >= 0 && *number < proxyCount ? proxies[static_cast<size_t> (*number)] : nullptr;

            if (proxy != nullptr && ! proxy->isBound())
                proxy->bind (*parameters[i], request.effect);
            else
                others.push_back ({ .parameter = parameters[i], .effect = request.effect });
        }
    }

    bindToFreeProxies (others);
}

void RackProxies::bindLeftOver (const EffectSlots::List& effects)
{
    std::vector<UnboundParameter> unbound;

    for (const auto& effect : effects)
        for (auto* parameter : publicParametersOf (*effect))
            if (parameter->getProxy() == nullptr)
                unbound.push_back ({ .parameter = parameter, .effect = effect });

    bindToFreeProxies (unbound);

    for (const auto& bound : unbound)
        if (auto* proxy = bound.parameter->getProxy())
            proxy->reportValue();
}

void RackProxies::bindToFreeProxies (const std::vector<UnboundParameter>& unbound)
{
    auto next = unbound.begin();

    for (auto* proxy : proxies)
    {
        if (next != unbound.end() && ! proxy->isBound())
        {
            proxy->bind (*next->parameter, next->effect);
            ++next;
        }
    }
}

void RackProxies::unbind (const FXProcessor& effect)
{
    for (const auto& parameter : effect.getEffectParameters())
        if (auto* proxy = parameter->getProxy())
            proxy->unbind();
}

void RackProxies::reportValues (const FXProcessor& effect)
{
    for (const auto& parameter : effect.getEffectParameters())
        if (auto* proxy = parameter->getProxy())
            proxy->reportValue();
}

std::unique_ptr<EncodableArray> RackProxies::writeAssignments (const EffectSlots::List& effects) const
{
    auto assignments = std::make_unique<EncodableArray>();

    for (const auto& effect : effects)
    {
        auto numbers = std::make_unique<EncodableArray>();

        for (const auto* parameter : publicParametersOf (*effect))
        {
            const auto found = std::find (proxies.begin(), proxies.end(), parameter->getProxy());
            const auto number = found != proxies.end() ? static_cast<int> (found - proxies.begin()) : noProxy;
            numbers->elements.push_back (std::make_unique<EncodableValue<int>> (number));
        }

        assignments->elements.push_back (std::move (numbers));
    }

    return assignments;
}

void RackProxies::updateGestures()
{
    for (auto* proxy : proxies)
        proxy->updateGesture();
}

void RackProxies::deliverChanges()
{
    for (auto* proxy : proxies)
        proxy->deliverChange();
}

}
