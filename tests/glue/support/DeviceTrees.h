#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor::Test
{

/** The models of the interfaces that exist. */
constexpr int interfaceModels[] = { 1, 2, 3, 4, 5, 6, 7, 8, 11 };

/** A small device subtree as the control application would send it, with all that the model's rules look at:

    - four analog inputs with preamps (type "hwin0" and so on), each with an empty effect channel; model 1
      has two, and eight optical inputs behind them
    - six outputs: speakers, the last two headphones; outputs 2 and 3 of model 4 are single channels
    - two playback channels, and two mixers with a channel for each input
    - two monitor workflows for models 8 and 11
*/
juce::ValueTree makeDeviceTree (int model, const juce::Identifier& type = "dev0");

/** The whole device state, with one device for each model: "dev0", "dev1" and so on. */
juce::ValueTree makeDeviceState (const std::vector<int>& models);

}
