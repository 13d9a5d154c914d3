#include "host/rack-view/FxNavigator.h"

#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

FxNavigator::FxNavigator (HostModel& model, DialogComponent&)
    : preampView (model),
      visibleTab (Id::visibleTab, [this] (const juce::var& tab) { preampView.setVisible (tab.equals (0)); })
{
    preampView.setBounds (0, 111, 770, 468);
    addChildComponent (preampView);
    visibleTab.attachTo (model.getAppTree());
}

}
