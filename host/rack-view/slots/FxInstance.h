#pragma once

#include "host/Components/DialogComponent.h"
#include "host/Components/buttons/VantorDrawableButton.h"
#include "host/model/HostModel.h"
#include "host/model/PropertyAttachment.h"
#include "host/rack-view/slots/FxThumbnail.h"

namespace Vantor::Mirel
{

/** One slot of a rack: its picture and, for an effect, the buttons that bypass and delete it. */
class FxInstance final : public juce::Component
{
public:
    /** Makes a slot without buttons: a preamp model, or for an invalid node the plus sign that adds an effect. */
    FxInstance (const juce::ValueTree& node, bool isPreamp);

    FxInstance (const juce::ValueTree& slot, const HostModel&, DialogComponent&);

    const juce::ValueTree& getNode() const noexcept { return thumbnail.node; }

    /** Hides the button that deletes the slot, for racks whose effects can't be changed. */
    void setFixed (bool);

    FxThumbnail thumbnail;

private:
    void refresh();
    void showBypass (bool isBypassed);
    void confirmDelete (DialogComponent&) const;

    VantorDrawableButton bypassButton { "bypass", { 7, 5, 7, 5 } }, deleteButton { "delete", { 5, 5, 5, 5 } };
    PropertyAttachment bypass, bypassParameter;
    TreeWatch slotWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxInstance)
};

}
