#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** All rules of one interface, made for the nodes that the device has when it comes. There is a class for each model or
    family. Their constructors throw std::logic_error when a node is not as its rule needs it.
*/
class DeviceSideEffects : public SideEffectsWithChildren
{
protected:
    using SideEffectsWithChildren::SideEffectsWithChildren;

    juce::ValueTree getInputs() const;
    juce::ValueTree getInput (int index) const;
    juce::ValueTree getOutputs() const;

    void addPreampRule (const juce::ValueTree& input); // for an input that has a preamp
    void addRackRules (const juce::ValueTree& input);
};

class CorvaneDesktopSideEffects : public DeviceSideEffects
{
public:
    CorvaneDesktopSideEffects (const juce::ValueTree& device, Transmitter*);
};

class PellinSideEffects : public DeviceSideEffects
{
public:
    PellinSideEffects (const juce::ValueTree& device, Transmitter*);
};

class DALv2SideEffects : public DeviceSideEffects
{
public:
    DALv2SideEffects (const juce::ValueTree& device, Transmitter*);
};

class TamselSideEffects : public DeviceSideEffects
{
public:
    TamselSideEffects (const juce::ValueTree& device, Transmitter*);
};

/** Comes on top of the rules that this interface shares with its predecessors (PellinSideEffects). */
class Pellin3SideEffects : public DeviceSideEffects
{
public:
    Pellin3SideEffects (const juce::ValueTree& device, Transmitter*);
};

class SkarnSideEffects : public DeviceSideEffects
{
public:
    SkarnSideEffects (const juce::ValueTree& device, Transmitter*);
};

class PLX4RSideEffects : public DeviceSideEffects
{
public:
    PLX4RSideEffects (const juce::ValueTree& device, Transmitter*);
};

class CorvaneImmersiveSideEffects : public DeviceSideEffects
{
public:
    CorvaneImmersiveSideEffects (const juce::ValueTree& device, Transmitter*);
};

}
