#pragma once

#include "kit/widgets/ColourScheme.h"

#include <juce_graphics/juce_graphics.h>

#include <complex>

namespace Vantor
{

/** What an equaliser's graph shows and edits. The window that owns the graph implements it. */
class EqualiserModel
{
public:
    virtual ~EqualiserModel() = default;

    virtual int getNumBands() const = 0;
    virtual std::complex<double> getBandResponse (int band, double frequency) const = 0;
    virtual std::complex<double> getTotalResponse (double frequency) const = 0;

    virtual bool isBandOn (int band) const = 0;
    virtual float getBandFrequency (int band) const = 0;
    virtual float getBandGain (int band) const = 0; // dB; 0 for a band without gain
    virtual float getBandQ (int band) const = 0;

    virtual void setBandOn (int band, bool shouldBeOn) = 0;
    virtual void setBandQ (int band, float newQ) = 0;

    /** Tells the DAW that the user starts or stops changing a band's frequency, gain and Q. */
    virtual void beginChangeGesture (int band) = 0;
    virtual void endChangeGesture (int band) = 0;

    /** Returns the band that is shown: the selected one, unless another is previewed. */
    virtual int getSelectedBand() const = 0;

    /** Selects a band, and ends the preview. */
    virtual void setSelectedBand (int band) = 0;

    /** Shows another band for the time being; -1 ends the preview. */
    virtual void previewBand (int band) = 0;

    /** Makes the window's other controls follow after a band was selected or switched. */
    virtual void refreshFromParameters() = 0;

    virtual SchemeColour getBandColour (int band) const = 0;
    virtual juce::Colour getRingColour() const = 0; // colour of the ring around the selected band's handle
};

}
