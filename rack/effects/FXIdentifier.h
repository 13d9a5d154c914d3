#pragma once

/** The numbers that identify the kinds of effects in projects and presets. */
namespace Vantor::Rack::FXIdentifier
{

enum : int
{
    gain = 1,
    modernEq,
    tubeProgramEq,
    modernCompressor,
    opticalCompressor,
    deEsser,
    distortion,
    tubeMidrangeEq,
    solidStateProgramEq
};

/** Returns the name that tabs and the DAW's parameters show, or an empty text for an unknown number. */
constexpr const char* getName (int identifier) noexcept
{
    switch (identifier)
    {
        case gain:
            return "Gain";
        case modernEq:
            return "Selvane 6";
        case tubeProgramEq:
            return "RTV-IC";
        case modernCompressor:
            return "Brannic";
        case opticalCompressor:
            return "Vell-5C";
        case deEsser:
            return "De-Esser";
        case distortion:
            return "Distortion";
        case tubeMidrangeEq:
            return "KLN-4";
        case solidStateProgramEq:
            return "RTV-IC Solid State";
        default:
            return "";
    }
}

}
