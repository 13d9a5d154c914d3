#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>
#include <vector>

namespace Vantor::Gallery
{

struct View
{
    const char* name; // names the view's images and tests
    std::unique_ptr<Page> (*open) (Witness&);
};

/** Every view of the project. The gallery shows them, and tests/tools/ViewTests.cpp checks what all must do. */
const std::vector<View>& allViews();

}
