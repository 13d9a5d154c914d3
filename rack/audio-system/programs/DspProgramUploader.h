#pragma once

#include "rack/audio-system/AudioDevice.h"
#include "rack/audio-system/programs/DspProgram.h"

#include <map>
#include <set>
#include <vector>

namespace Vantor::Rack
{

/** Sends an interface the DSP programs that it doesn't have yet, or only in another revision. ChannelLink owns it.
    Message thread.
*/
class DspProgramUploader
{
public:
    /** versionCode is the plug-in's version, with one byte for each of its numbers. */
    DspProgramUploader (const std::vector<DspProgram>&, int versionCode);

    /** Sends nothing and returns false if the interface doesn't report which programs it has. */
    bool uploadDspPrograms (AudioDevice&) const;

private:
    bool isDspProgramCurrent (int identifier, const EncodableDictionary& entry) const;
    void sendDspPrograms (const std::set<int>& identifiers, DictionaryProperty& store) const;

    std::map<int, DspProgram> programs; // by FXIdentifier
    const int versionCode;
};

}
