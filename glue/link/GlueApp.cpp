#include "glue/link/GlueApp.h"

#include <utility>

namespace Vantor
{

GlueApp::GlueApp (juce::ValueTree applicationTree, juce::String path)
    : GlueAppBase (std::move (applicationTree), std::move (path))
{
}

GlueApp::~GlueApp()
{
    leaveLink();
}

void GlueApp::leaveLink() {}
void GlueApp::sendCommand (const juce::String&) {}
void GlueApp::setCommandCallback (std::function<void (juce::String)>) {}

}
