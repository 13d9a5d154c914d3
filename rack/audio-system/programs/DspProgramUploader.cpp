#include "rack/audio-system/programs/DspProgramUploader.h"

#include "rack/audio-system/properties/Selectors.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/StateKeys.h"

#include <juce_core/juce_core.h>

#include <algorithm>

namespace Vantor::Rack
{

namespace
{

constexpr auto codingOptionsKey = "Coding Options", uuidKey = "UUID", revisionKey = "Revision";

std::unique_ptr<Encodable> encode (const DspProgram::Bytes& bytes)
{
    return std::make_unique<EncodableDataCopy> (bytes.data(), bytes.size());
}

template <typename Item, typename Encode>
std::unique_ptr<Encodable> encodeEach (const std::vector<Item>& items, Encode encodeItem)
{
    auto array = std::make_unique<EncodableArray>();

    for (const auto& item : items)
        array->elements.push_back (encodeItem (item));

    return array;
}

std::unique_ptr<Encodable> encodeSection (const DspProgram::CriticalSection& section)
{
    auto dictionary = std::make_unique<EncodableDictionary>();
    dictionary->setInt ("type", section.type);
    dictionary->setInt ("startAddr", section.startAddress);
    dictionary->setInt ("startCyc", section.startAddress - section.base);
    dictionary->setInt ("length", section.length);

    if (section.type >= 0 && section.type <= 3)
        dictionary->setInt ("channelOrFragmentIndex", section.channelOrFragmentIndex);

    return dictionary;
}

std::unique_ptr<Encodable> encodeBlock (const DspProgram::Block& block)
{
    auto dictionary = std::make_unique<EncodableDictionary>();
    dictionary->set (Key::code, encode (block.code));

    if (! block.coefficientSource.empty())
        dictionary->set ("CoefSourceVec", encode (block.coefficientSource));

    if (! block.criticalSections.empty())
        dictionary->set ("CriticalSections", encodeEach (block.criticalSections, encodeSection));

    return dictionary;
}

std::unique_ptr<Encodable> encodeOption (const DspProgram::CodingOption& option)
{
    auto dictionary = std::make_unique<EncodableDictionary>();
    dictionary->setString (uuidKey, option.uuid);
    dictionary->setInt (revisionKey, option.revision);
    dictionary->setBool (Key::isStereo, option.isStereo);
    dictionary->set ("Blocks", encodeEach (option.blocks, encodeBlock));
    return dictionary;
}

std::unique_ptr<Encodable> encodeProgram (int identifier, const DspProgram& program, int versionCode)
{
    const auto& options = program.codingOptions;

    auto dictionary = std::make_unique<EncodableDictionary>();
    dictionary->setInt ("PlugIn Version", versionCode);
    dictionary->setString ("Build Date", juce::Time::getCompilationDate().toString (true, true).toStdString());
    dictionary->setInt (Key::identifier, identifier);
    dictionary->setBool (Key::isStereo, std::any_of (options.begin(), options.end(), [] (auto& o) { return o.isStereo; }));
    dictionary->setString ("Name", program.name);
    dictionary->set (codingOptionsKey, encodeEach (options, encodeOption));

    if (program.monoCoefficients.size() >= 4)
        dictionary->set (Key::monoCoefficients, encode (program.monoCoefficients));

    if (program.stereoCoefficients.size() >= 4)
        dictionary->set (Key::stereoCoefficients, encode (program.stereoCoefficients));

    return dictionary;
}

template <typename Value>
bool holds (const EncodableValue<Value>* entry, Value value)
{
    return entry != nullptr && entry->value == value;
}

bool describes (const std::unique_ptr<Encodable>& entry, const DspProgram::CodingOption& option)
{
    const auto* held = dynamic_cast<const EncodableDictionary*> (entry.get());
    const auto* uuid = held != nullptr ? held->getString (uuidKey) : nullptr;

    return uuid != nullptr && uuid->text == option.uuid
           && holds (held->getInt (revisionKey), option.revision)
           && holds (held->getBool (Key::isStereo), option.isStereo)
           && holds (held->getInt ("Number of Blocks"), static_cast<int> (option.blocks.size()))
           && holds (held->getInt ("CRC"), static_cast<int> (option.getChecksum()));
}

}

DspProgramUploader::DspProgramUploader (const std::vector<DspProgram>& table, int versionCodeToSend)
    : versionCode (versionCodeToSend)
{
    for (const auto& program : table)
    {
        programs[program.identifier] = program;

        if (program.identifier == FXIdentifier::tubeProgramEq)
            programs[FXIdentifier::solidStateProgramEq] = program;
    }
}

bool DspProgramUploader::uploadDspPrograms (AudioDevice& device) const
{
    auto* store = device.findProperty<std::unique_ptr<Encodable>> ({ .selector = Selector::dspProgramStore });
    const auto* held = readProperty (store);

    if (held == nullptr)
        return false;

    held->print (0);
    std::set<int> due;

    for (const auto& [identifier, program] : programs)
        due.insert (identifier);

    if (const auto* entries = held->getArray (Key::effects))
        for (const auto& element : entries->elements)
            if (const auto* entry = dynamic_cast<const EncodableDictionary*> (element.get()))
                if (const auto* identifier = entry->getInt (Key::identifier))
                    if (isDspProgramCurrent (identifier->value, *entry))
                        due.erase (identifier->value);

    sendDspPrograms (due, *store);
    return true;
}

bool DspProgramUploader::isDspProgramCurrent (int identifier, const EncodableDictionary& entry) const
{
    const auto program = programs.find (identifier);
    const auto* held = entry.getArray (codingOptionsKey);

    if (program == programs.end() || held == nullptr)
        return false;

    const auto& options = program->second.codingOptions;
    return std::equal (held->elements.begin(), held->elements.end(), options.begin(), options.end(), describes);
}

void DspProgramUploader::sendDspPrograms (const std::set<int>& identifiers, DictionaryProperty& store) const
{
    for (const auto& [identifier, program] : programs)
    {
        // A program without code would replace the interface's working one.
        if (! identifiers.contains (identifier) || program.codingOptions.empty())
            continue;

        auto blob = encodeProgram (identifier, program, versionCode);
        blob->print (0);
        store.setValue (std::move (blob));
    }
}

}
