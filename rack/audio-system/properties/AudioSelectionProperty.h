#pragma once

#include "rack/audio-system/properties/AudioProperty.h"

#include <memory>
#include <string>
#include <vector>

namespace Vantor::Rack
{

/** A property whose value is the identifier of one of its choices. */
template <typename Identifier, typename NameProperty>
class AudioSelectionProperty : public AudioProperty<Identifier>
{
public:
    using AudioProperty<Identifier>::AudioProperty;

    struct Choice
    {
        Identifier identifier;
        std::unique_ptr<NameProperty> name;
    };

    /** Returns the choices. The current value may be missing from them. */
    const std::vector<Choice>& getChoices()
    {
        this->refreshUnlessCurrent();
        return choices;
    }

protected:
    std::vector<Choice> choices;
};

using InputSelectionProperty = AudioSelectionProperty<int, AudioProperty<std::string>>;

}
