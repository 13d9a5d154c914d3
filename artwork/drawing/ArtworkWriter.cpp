/*
 * Gathers encoded pictures and files in memory and writes them out in one of two forms. The add
 * methods append entries in call order, and that order fixes the offsets in the embedded data.
 * writeSource joins the entries into one data file and generates a source file that includes it;
 * writePictures saves them one by one. Failures to encode or write are reported as
 * std::runtime_error.
 */
#include "artwork/drawing/ArtworkWriter.h"

#include <stdexcept>

namespace Vantor::Drawing
{

namespace
{

juce::MemoryBlock encoded (const juce::Image& image, juce::ImageFileFormat&& format)
{
    juce::MemoryOutputStream stream;

    if (! format.writeImageToStream (image, stream))
        throw std::runtime_error ("a picture could not be encoded");

    return stream.getMemoryBlock();
}

void write (const juce::File& file, const juce::MemoryBlock& data)
{
    juce::MemoryBlock present;

    // A missing or unreadable file counts as changed and is written. An identical one keeps its
    // modification time.
    if (file.loadFileAsData (present) && present == data)
        return;

    if (! file.replaceWithData (data.getData(), data.getSize()))
        throw std::runtime_error ("can't write " + file.getFullPathName().toStdString());
}

// The assembler reads the data file through .incbin, and the final .text switches back to the code
// section for what the compiler emits next. SYMBOL, DATA, SET and ITEMS are placeholders that
// writeSource fills in, so these capitals must not be used for anything else here.
constexpr auto sourceText = R"(// Written by the artwork program.
#include "kit/widgets/Artwork.h"

#ifdef _WIN32
asm (".section .rdata, \"dr\"\n"
#else
asm (".section .rodata\n"
#endif
     ".balign 16\n"
     "SYMBOL:\n"
     ".incbin \"DATA\"\n"
     ".text\n");

extern "C" __attribute__ ((visibility ("hidden"))) const char SYMBOL[];

namespace Vantor
{

const Artwork& SETArtwork();

const Artwork& SETArtwork()
{
    static constexpr Artwork::Item items[] = {
ITEMS    };
    static const Artwork artwork { SYMBOL, items, sizeof (items) / sizeof (items[0]) };
    return artwork;
}

}
)";

}

void ArtworkWriter::addPicture (const juce::String& name, const juce::Image& image)
{
    entries.push_back ({ name, ".png", encoded (image, juce::PNGImageFormat()) });
}

void ArtworkWriter::addPlate (const juce::String& name, const juce::Image& image)
{
    juce::JPEGImageFormat format;
    format.setQuality (0.95f);
    entries.push_back ({ name, ".jpg", encoded (image, std::move (format)) });
}

void ArtworkWriter::addStrip (const juce::String& name, int numFrames, const std::function<juce::Image (int)>& draw)
{
    // The slots are made before any job starts, so that no job moves the vector while another
    // writes to it. Frames stay in order whichever finishes first. draw runs on several threads at
    // once and must not change shared state.
    const auto first = entries.size();
    entries.resize (first + static_cast<size_t> (numFrames));
    juce::ThreadPool pool (juce::SystemStats::getNumCpus());

    for (int i = 0; i < numFrames; ++i)
        pool.addJob ([&, i] { entries[first + static_cast<size_t> (i)] = { name, ".png", encoded (draw (i), juce::PNGImageFormat()) }; });

    // The jobs refer to this call's locals, and the pool's destructor would drop those still
    // waiting, so the method must not return earlier.
    while (pool.getNumJobs() > 0)
        juce::Thread::sleep (1);
}

void ArtworkWriter::addFile (const juce::String& name, const juce::String& extension, juce::MemoryBlock data)
{
    entries.push_back ({ name, extension, std::move (data) });
}

void ArtworkWriter::writeSource (const juce::File& source, const juce::String& setName) const
{
    const auto dataFile = source.withFileExtension ("data");
    juce::MemoryBlock data;
    juce::String items;

    for (const auto& entry : entries)
    {
        // The size of the data before appending is the entry's offset. Entries of 100 and 50 bytes
        // give { 0, 100 } and { 100, 50 }.
        items << "        { \"" << entry.name << "\", " << juce::String (data.getSize()) << ", " << juce::String (entry.data.getSize()) << " },\n";
        data.append (entry.data.getData(), entry.data.getSize());
    }

    write (dataFile, data);

    // Replacements run in turn over the whole text. ITEMS comes last, so that picture names are
    // not searched for placeholders.
    const auto text = juce::String (sourceText)
                          .replace ("SYMBOL", "vantor_" + setName + "_artwork")
                          .replace ("DATA", dataFile.getFullPathName())
                          .replace ("SET", setName)
                          .replace ("ITEMS", items);
    write (source, { text.toRawUTF8(), text.getNumBytesAsUTF8() });
}

void ArtworkWriter::writePictures (const juce::File& folder) const
{
    if (const auto result = folder.createDirectory(); result.failed())
        throw std::runtime_error (result.getErrorMessage().toStdString());

    for (size_t i = 0; i < entries.size(); ++i)
    {
        // Frames of a strip are recognised by a neighbour of the same name. The number is the
        // index among all entries, not the frame: a plate followed by two knob frames gives
        // knob-0001 and knob-0002.
        const auto isStrip = (i > 0 && entries[i - 1].name == entries[i].name) || (i + 1 < entries.size() && entries[i + 1].name == entries[i].name);
        const auto number = isStrip ? "-" + juce::String (i).paddedLeft ('0', 4) : juce::String();
        write (folder.getChildFile (entries[i].name + number + entries[i].extension), entries[i].data);
    }
}

}
