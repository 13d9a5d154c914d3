#pragma once

#include "kit/parameters/BindableParameter.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

class FXProcessor;
class RackSubProcessorParameter;

/** The parameters of one of the rack's effects as views take them. Their ids are their indexes, as text. The effect
    must outlive it. Message thread.
*/
class BindableEffect
{
public:
    explicit BindableEffect (FXProcessor&);

    /** The effect must have a parameter at this index. */
    BindableParameter& operator[] (int index) const;
    BindableParameter& operator[] (const RackSubProcessorParameter&) const;

private:
    std::vector<std::unique_ptr<BindableParameter>> parameters;
};

}
