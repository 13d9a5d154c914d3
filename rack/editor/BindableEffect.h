#pragma once

#include "kit/parameters/BindableParameter.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

class FXProcessor;
class RackSubProcessorParameter;

/** Presents the parameters of one of the rack's effects to views. A parameter's id is its index, written as text. The
    effect must outlive this object. Message thread.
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
