#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>
#include <utility>

namespace Vantor
{

/** Owns a look-and-feel, and sets it on a component for as long as this member lives.

    Declare it last: setting and removing it call the component's lookAndFeelChanged.
*/
template <typename Look>
class OwnedLookAndFeel
{
public:
    explicit OwnedLookAndFeel (juce::Component& owner, std::unique_ptr<Look> lookToUse = std::make_unique<Look>())
        : component (owner), look (std::move (lookToUse))
    {
        component.setLookAndFeel (look.get());
    }

    ~OwnedLookAndFeel() { component.setLookAndFeel (nullptr); }

    Look& operator*() const noexcept { return *look; }
    Look* operator->() const noexcept { return look.get(); }

private:
    juce::Component& component;
    const std::unique_ptr<Look> look;
};

}
