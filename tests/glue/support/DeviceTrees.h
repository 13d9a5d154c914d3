#pragma once

#include "glue/device/InterfaceModels.h"

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor::Test
{

/** The models of the interfaces that exist. */
constexpr int interfaceModels[] = {
    InterfaceModel::corvaneDesktop,
    InterfaceModel::pellin,
    InterfaceModel::dalV2,
    InterfaceModel::tamsel,
    InterfaceModel::pellin3,
    InterfaceModel::pellinVariant,
    InterfaceModel::skarn,
    InterfaceModel::plx4r,
    InterfaceModel::corvaneImmersive,
};

/** A small device subtree as the control application would send it, with all that the model's rules look at:

    - four analog inputs with preamps (type "hwin0" and so on), each with an empty effect channel; the Corvane Desktop
      has two, and eight optical inputs behind them
    - six outputs: speakers, the last two headphones; outputs 2 and 3 of the Tamsel are single channels
    - two playback channels, and two mixers with a channel for each input
    - two monitor workflows for the PLX4R and the Corvane Immersive
*/
juce::ValueTree makeDeviceTree (int model, const juce::Identifier& type = "dev0");

/** The whole device state, with one device for each model: "dev0", "dev1" and so on. */
juce::ValueTree makeDeviceState (const std::vector<int>& models);

}
