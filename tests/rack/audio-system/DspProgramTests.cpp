#include "rack/audio-system/programs/DspProgramUploader.h"
#include "tests/rack/support/StandInService.h"

#include <gmock/gmock.h>

namespace Vantor::Rack::Test
{

using testing::ElementsAre;

class DspPrograms : public testing::Test
{
protected:
    /** Its blocks hold "123456789", whose CRC-32 is well known, and two bytes that make no whole word of code. */
    static std::vector<DspProgram> withCode()
    {
        // The checksum is to cover "1234" from the code of this block and "56789" from the
        // coefficients of the next. The code has 6 bytes, of which the last two fill no word of 4
        // and must not count.
        const DspProgram::Block first { .code = { '1', '2', '3', '4', 'x', 'x' },
                                        .criticalSections = { { .startAddress = 9, .base = 2, .length = 3, .type = 4 } } };
        const DspProgram::Block second { .coefficientSource = { '5', '6', '7', '8', '9' } };

        auto programs = getBuiltInDspPrograms();

        for (auto& program : programs)
        {
            program.monoCoefficients = { 1, 2, 3, 4 };
            program.codingOptions = { { .uuid = "A", .revision = 7, .isStereo = true, .blocks = { first, second } } };
        }

        return programs;
    }

    /** The interface says that it holds the program of this identifier. Returns what it says of the coding option. */
    EncodableDictionary& hold (int identifier)
    {
        auto option = std::make_unique<EncodableDictionary>();
        // Moving the pointer into the array below leaves the dictionary where it is, so this
        // reference stays good and the caller can still change the entry.
        auto& described = *option;
        described.setString ("UUID", "A");
        described.setInt ("Revision", 7);
        described.setBool ("isStereo", true);
        described.setInt ("Number of Blocks", 2);
        // As an int the checksum is negative, -873187034, since it is above the largest positive
        // one.
        described.setInt ("CRC", static_cast<int> (0xcbf43926));

        auto entry = std::make_unique<EncodableDictionary>();
        entry->setInt ("FXIdentifier", identifier);
        entry->set ("Coding Options", std::make_unique<EncodableArray>());
        entry->getArray ("Coding Options")->elements.push_back (std::move (option));

        auto& held = dynamic_cast<EncodableDictionary&> (*store.onInterface);

        // The array is made at the first call, and later calls add to it.
        if (held.getArray ("FXArray") == nullptr)
            held.set ("FXArray", std::make_unique<EncodableArray>());

        held.getArray ("FXArray")->elements.push_back (std::move (entry));
        return described;
    }

    std::vector<int> upload (const std::vector<DspProgram>& programs)
    {
        EXPECT_TRUE (DspProgramUploader (programs, 0x020200).uploadDspPrograms (device));
        std::vector<int> identifiers;

        // The store keeps what earlier uploads wrote, so a second upload in the same test returns
        // their identifiers as well, unless they wrote nothing.
        for (const auto& blob : store.written)
            identifiers.push_back (dynamic_cast<EncodableDictionary&> (*blob).getInt ("FXIdentifier")->value);

        return identifiers;
    }

    static const EncodableDictionary& firstOf (const EncodableDictionary& dictionary, const char* key)
    {
        return dynamic_cast<EncodableDictionary&> (*dictionary.getArray (key)->elements.at (0));
    }

    static std::string keysOf (const EncodableDictionary& dictionary)
    {
        std::string keys;

        for (const auto& entry : dictionary.entries)
            keys += (keys.empty() ? "" : ",") + entry.first;

        return keys;
    }

    StandInInterface device;
    // It refers to a part of the device and so has to be declared after it.
    StandInDictionary& store = device.dictionary (-1, Selector::dspProgramStore);
};

TEST_F (DspPrograms, goToAnEmptyStoreInOrderButNeverWithoutCode)
{
    EXPECT_THAT (upload (getBuiltInDspPrograms()), testing::IsEmpty());
    // The test stops here if the list is wrong, because the next line takes the last blob, which
    // an empty store does not have.
    ASSERT_THAT (upload (withCode()), ElementsAre (2, 3, 4, 5, 8, 9));

    const auto& blob = dynamic_cast<EncodableDictionary&> (*store.written.back());
    EXPECT_EQ (blob.getString ("Name")->text, "TubeHollinAuthentic");
    EXPECT_THAT (blob.getString ("Build Date")->text, testing::MatchesRegex ("[0-9]+ [A-Z].. 2... [0-9]+:..:..[ap]m"));
    EXPECT_EQ (keysOf (blob), "Build Date,Coding Options,DSPCoreMonoCoefficients,FXIdentifier,Name,PlugIn Version,isStereo");

    const auto& block = firstOf (firstOf (blob, "Coding Options"), "Blocks");
    // The first block has no coefficients, and the missing key shows that an empty part is left
    // out rather than written as empty.
    EXPECT_EQ (keysOf (block), "Code,CriticalSections");
    EXPECT_EQ (keysOf (firstOf (block, "CriticalSections")), "length,startAddr,startCyc,type");
    EXPECT_EQ (firstOf (block, "CriticalSections").getInt ("startCyc")->value, 7);
}

TEST_F (DspPrograms, areSentOnlyWhereTheInterfaceHoldsSomethingElse)
{
    // 2 and 3 match and are skipped. 4 differs in its checksum, 5 has no UUID, 8 has another
    // revision and 9 is not held, so these four are sent. 77 belongs to none of the programs and
    // has no effect.
    hold (2);
    hold (3);
    hold (4).setInt ("CRC", 1);
    hold (5).remove ("UUID");
    hold (8).setInt ("Revision", 6);
    hold (77);
    EXPECT_THAT (upload (withCode()), ElementsAre (4, 5, 8, 9));
}

}
