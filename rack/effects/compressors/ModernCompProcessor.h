#pragma once

#include "effects/compressor/core/Compressor.h"
#include "effects/compressor/view/StyleTimes.h"
#include "kit/dsp/CompStaticChar.h"
#include "kit/dsp/ControlSteps.h"
#include "kit/dsp/feeds/LevelFeed.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/compressors/SideChainLink.h"
#include "rack/effects/equalisers/EqAudioProcessor.h"

namespace Vantor::Rack
{

/** The rack's modern compressor. */
class ModernCompProcessor final : public FXProcessor,
                                  public CompStaticChar
{
public:
    enum ParameterIndex : int
    {
        threshold = 1,
        ratio,
        attack,
        release,
        makeupGain,
        autoGain,
        style,
        mix,
        highPassFrequency,
        highPassSlope,
        highPassQ,
        highPassIsOn,
        filterFrequency,
        filterGain,
        filterQ,
        filterIsPeak,
        filterIsOn,
        sideChainListen,
        knee, // the DAW knows it as "Maximum Gain Reduction Slope"
        maximumReleaseSlope,
        limitsReleaseSlope,
        releaseHold
    };

    /** The bands of sideChainEqualiser that show the side chain's two filters. */
    static constexpr int highPassBand = 0, filterBand = 4;

    /** The plug-in's styles, with shorter hold times in the last one. */
    static const Styles styles;

    explicit ModernCompProcessor (const EncodableDictionary* saved = nullptr);

    /** Computes the static curve from the current values. */
    float computeOutputLevel (float inputDb) const override;

    /** The times of each style. The editor applies them when the style changes. */
    StyleTimes styleTimes { styles };

    /** The levels for the display, which reads them in the editor's timer. */
    LevelFeed levelFeed;

    /** The equaliser that the editor shows for the side chain. It processes no audio: two of its bands mirror
        parameters of this effect, and its settings for solo and analyser apply to this effect's side chain.
    */
    EqAudioProcessor sideChainEqualiser;

    int getFXIdentifier() const override { return FXIdentifier::modernCompressor; }
    void setParameterValue (int index, float value, bool asGesture) override;
    void applyParameterDict (const EncodableDictionary&) override;
    void changeListenerCallback (juce::ChangeBroadcaster*) override;
    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool full) override;
    void prepareToPlay (double sampleRate, int maximumBlockSize) override;

private:
    void createParameters();
    int getStyle() const noexcept;
    void adoptTimes();
    void rememberTimes();

    std::array<FilterSettings, 2> readSideChain (const ParameterValues&) const noexcept;

    void resetSound() noexcept override;
    void forgetSignal() noexcept override;
    void process (juce::AudioBuffer<float>&) noexcept override;
    bool refreshSideChain() noexcept;
    bool refreshGain() noexcept;

    SideChainLink sideChainLink { *this, sideChainEqualiser };

    // The times last seen. The change messages of a loaded state arrive later, and must not count as edits of its
    // times.
    float knownAttackMs = 0.0f, knownReleaseMs = 0.0f;

    // Audio thread only.
    Compressor compressor { &levelFeed, &sideChainEqualiser.analysisFeed };
    CompressorSettings settings;
    ControlSteps sideChainSteps, gainSteps;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModernCompProcessor)
};

}
