#include "glue/link/GlueClientImpl.h"

#include <gtest/gtest.h>
#include <juce_gui_basics/juce_gui_basics.h>

int main (int argc, char** argv)
{
    testing::InitGoogleTest (&argc, argv);
    const juce::ScopedJuceInitialiser_GUI framework;

    // Tests must not connect to a control application that runs on this machine.
    Vantor::GlueClientImpl::setPorts ({});

    return RUN_ALL_TESTS();
}
