#pragma once

/** What a device's "model" holds; 0 when it is not known. */
namespace Vantor::InterfaceModel
{

enum : int
{
    corvaneDesktop = 1,
    pellin = 2,
    dalV2 = 3,
    tamsel = 4,
    pellin3 = 5,
    pellinVariant = 6,
    skarn = 7,
    plx4r = 8,
    corvaneImmersive = 11
};

}
