#pragma once

#include "rack/audio-system/AudioDevice.h"
#include "rack/audio-system/programs/DspProgram.h"

#include <map>
#include <set>
#include <vector>

namespace Vantor::Rack
{

/** Sends an interface those DSP programs that it doesn't hold as they are here. Message thread. */
class DspProgramUploader
{
public:
    /** The version is the plug-in's, with a byte for each of its numbers. */
    DspProgramUploader (const std::vector<DspProgram>&, int versionCode);

    /** False when the interface doesn't tell what it holds. Nothing is sent then. */
    bool uploadDspPrograms (AudioDevice&) const;

private:
    bool isDspProgramCurrent (int identifier, const EncodableDictionary& entry) const;
    void sendDspPrograms (const std::set<int>& identifiers, DictionaryProperty& store) const;

    std::map<int, DspProgram> programs; // by FXIdentifier
    const int versionCode;
};

}
