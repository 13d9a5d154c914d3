#include "rack/processor/RackProxies.h"

#include <algorithm>
#include <optional>
#include <utility>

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
    }
}

void RackProxies::bind (const std::vector<Request>& requests)
{
    // These wait until all that know their proxy have taken it.
    std::vector<std::pair<RackSubProcessorParameter*, std::shared_ptr<FXProcessor>>> others;

    for (const auto& request : requests)
    {
        const auto parameters = publicParametersOf (*request.effect);

        for (size_t i = 0; i < parameters.size(); ++i)
        {
            const auto number = numberAt (request.numbers, i);
            auto* proxy = number && *number >= 0 && *number < proxyCount ? proxies[static_cast<size_t> (*number)] : nullptr;

            if (proxy != nullptr && ! proxy->isBound())
                proxy->bind (*parameters[i], request.effect);
            else if (number != noProxy)
                others.emplace_back (parameters[i], request.effect);
        }
    }

    auto next = others.begin();

    for (auto* proxy : proxies)
    {
        if (next != others.end() && ! proxy->isBound())
        {
            proxy->bind (*next->first, next->second);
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

void RackProxies::deliverChanges()
{
    for (auto* proxy : proxies)
        proxy->deliverChange();
}

}
