/*
 * Records who hears a property change, and in what order, when listeners with different priorities
 * share a tree and change it again from inside their callbacks. Witnesses write notes such as
 * "S:a" into one list, which is then compared as a single line of text. Lower numbers are heard
 * first: synchroniser, rules, views, and applications last. Further tests cover listeners that
 * come and go during a callback, subtrees, exceptions, repeated registration and several threads.
 */
#include "glue/tree/PriorityListenerRegistration.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Vantor;

namespace
{

constexpr int synchroniser = 2, rule = 3, view = ValueTreeListenerPriorityManager::defaultPriority;

/** Notes who hears which property, as "S:a", and may answer each in its own way. */
struct Witness : juce::ValueTree::Listener
{
    Witness (juce::String nameToNote, juce::StringArray& notesToAddTo)
        : name (std::move (nameToNote)), notes (notesToAddTo)
    {
    }

    void valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property) override
    {
        notes.add (name + ":" + property.toString());

        if (answer != nullptr)
            answer (tree, property);
    }

    juce::String name;
    // Shared by the witnesses of a test, as only one common list shows their order among each
    // other.
    juce::StringArray& notes;
    std::function<void (juce::ValueTree&, const juce::Identifier&)> answer;
};

struct ListenerOrder : testing::Test
{
    juce::String change (const juce::Identifier& property)
    {
        notes.clear();
        // The value goes up each time, because setting an equal one would not be a change and
        // nobody would be called.
        tree.setProperty (property, ++value, nullptr);
        return notes.joinIntoString (" ");
    }

    juce::StringArray notes;
    juce::ValueTree tree { "root" };
    int value = 0;
};

// When the named listener hears the one property, it writes the other.
struct Answer
{
    const char* listener;
    const char* heard;
    const char* written;
};

struct NestedChanges
{
    const char* name;
    std::vector<Answer> answers;
    const char* order; // of the calls after a change of "a"
};

// The rows differ by who makes the nested change. If V answers "a" itself, "b" runs through at
// once and W hears "a" last. If R caused "b", the calls of V and W for "b" are already due, so in
// the last row W hears "b" before V's further change "c" reaches anybody.
const NestedChanges nestedChanges[] = {
    { "nobody answers", {}, "S:a R:a V:a W:a" },
    { "a view's change reaches everybody at once", { { "V", "a", "b" } }, "S:a R:a V:a S:b R:b V:b W:b W:a" },
    { "a rule's change reaches the views before its cause", { { "R", "a", "b" } }, "S:a R:a S:b R:b V:b W:b V:a W:a" },
    { "the synchroniser's change reaches the rules before its cause", { { "S", "a", "b" } }, "S:a S:b R:b V:b W:b R:a V:a W:a" },
    { "two changes of a rule keep their order", { { "R", "a", "b" }, { "R", "a", "c" } }, "S:a R:a S:b R:b V:b W:b S:c R:c V:c W:c V:a W:a" },
    { "a chain is heard from its end", { { "R", "a", "b" }, { "R", "b", "c" } }, "S:a R:a S:b R:b S:c R:c V:c W:c V:b W:b V:a W:a" },
    { "what already waits goes before a further change", { { "R", "a", "b" }, { "V", "b", "c" } }, "S:a R:a S:b R:b V:b W:b S:c R:c V:c W:c V:a W:a" },
};

TEST_F (ListenerOrder, nestedChangesAreHeardByRank)
{
    Witness v ("V", notes), w ("W", notes), r ("R", notes), s ("S", notes);
    // Registered against the order of their ranks, so the ranks must decide. V and W share a
    // priority and keep the order in which they were registered.
    const PriorityListenerRegistration listeners[] = { { v, tree }, { w, tree }, { r, tree, rule }, { s, tree, synchroniser } };

    for (const auto& row : nestedChanges)
    {
        // The answers are replaced for each row. They refer to the row and the witness, both of
        // which outlast the call of change below.
        for (auto* witness : { &v, &w, &r, &s })
            witness->answer = [&, witness] (juce::ValueTree& changed, const juce::Identifier& property) {
                for (const auto& answer : row.answers)
                    if (witness->name == answer.listener && property == juce::Identifier (answer.heard))
                        changed.setProperty (answer.written, ++value, nullptr);
            };

        EXPECT_EQ (change ("a"), row.order) << row.name;
    }
}

TEST_F (ListenerOrder, listenersComeAndGoInsideACallback)
{
    // "1" is a rule and "2" a view. On "a" the rule installs "L" and writes "b"; on "b" it removes
    // the view and itself, while the calls for both changes are still under way.
    Witness first ("1", notes), second ("2", notes), late ("L", notes);
    auto removed = std::make_unique<PriorityListenerRegistration> (second, tree);
    std::unique_ptr<PriorityListenerRegistration> self, installed;
    self = std::make_unique<PriorityListenerRegistration> (first, tree, rule);

    first.answer = [&] (juce::ValueTree& changed, const juce::Identifier& property) {
        if (property == juce::Identifier ("a"))
        {
            installed = std::make_unique<PriorityListenerRegistration> (late, tree, synchroniser);
            changed.setProperty ("b", ++value, nullptr);
        }
        else
        {
            removed.reset();
            self.reset();
        }
    };

    // "2" is removed before its turn and hears neither change. "L" has the highest rank here but
    // must wait for the message loop, so it doesn't join halfway.
    EXPECT_EQ (change ("a"), "1:a 1:b");
    Vantor::Test::deliverMessages();
    EXPECT_EQ (change ("a"), "L:a");

    // Registers a listener and drops it again before the message loop has run, so the waiting
    // installation has to be cancelled along with it.
    late.answer = [&] (juce::ValueTree&, const juce::Identifier&) {
        self = std::make_unique<PriorityListenerRegistration> (first, tree);
        self.reset();
    };

    EXPECT_EQ (change ("a"), "L:a");
    Vantor::Test::deliverMessages();
    EXPECT_EQ (change ("a"), "L:a") << "an installation that still waited was not cancelled";
}

TEST_F (ListenerOrder, applicationsComeLastAndWhatTheyInstallCountsAtOnce)
{
    Witness a ("A", notes), v ("V", notes), r ("R", notes), late ("L", notes);
    constexpr auto application = ValueTreeListenerPriorityManager::applicationPriority;
    const PriorityListenerRegistration listeners[] = { { a, tree, application }, { v, tree }, { r, tree, rule } };
    std::unique_ptr<PriorityListenerRegistration> installed;

    r.answer = [&] (juce::ValueTree& changed, const juce::Identifier& property) {
        if (property == juce::Identifier ("a"))
            changed.setProperty ("b", ++value, nullptr);
    };

    // An application often installs a view and changes the tree straight after, and the view must
    // not miss that change.
    a.answer = [&] (juce::ValueTree& changed, const juce::Identifier& property) {
        if (property == juce::Identifier ("a"))
        {
            installed = std::make_unique<PriorityListenerRegistration> (late, tree);
            changed.setProperty ("c", ++value, nullptr);
        }
    };

    // "L" hears "c" although no message loop ran in between, and ahead of "A", since it has the
    // default priority. It doesn't hear "a", whose turn for views had passed.
    EXPECT_EQ (change ("a"), "R:a R:b V:b A:b V:a A:a R:c V:c L:c A:c");
}

TEST_F (ListenerOrder, subtreesAreHeardOnceWhereverTheyHang)
{
    Witness above ("above", notes), below ("below", notes);
    juce::ValueTree child { "dev" }, grandchild { "dev0" };
    child.appendChild (grandchild, nullptr);
    // Registered on the child while that is still a tree of its own; it must go on working when
    // the child is hung under the root and taken off again.
    const PriorityListenerRegistration lower (below, child, synchroniser);
    auto upper = std::make_unique<PriorityListenerRegistration> (above, tree);

    // The change method of the fixture writes to the root, whereas these changes have to rise from
    // two levels below.
    const auto changeGrandchild = [&] {
        notes.clear();
        grandchild.setProperty ("a", ++value, nullptr);
        return notes.joinIntoString (" ");
    };

    EXPECT_EQ (changeGrandchild(), "below:a");
    tree.appendChild (child, nullptr);
    EXPECT_EQ (changeGrandchild(), "below:a above:a");
    upper.reset();
    EXPECT_EQ (changeGrandchild(), "below:a");
    // This time the upper listener arrives when the child is already in place, and must still lose
    // it when the child is removed.
    upper = std::make_unique<PriorityListenerRegistration> (above, tree);
    tree.removeChild (child, nullptr);
    EXPECT_EQ (changeGrandchild(), "below:a");
}

TEST_F (ListenerOrder, aListenerThatThrowsHarmsOnlyItsOwnChange)
{
    Witness thrower ("T", notes), other ("O", notes);
    const PriorityListenerRegistration registration (thrower, tree, rule);
    thrower.answer = [] (juce::ValueTree&, const juce::Identifier&) { throw std::runtime_error ("fault"); };
    // The exception goes through to whoever made the change.
    EXPECT_THROW (change ("a"), std::runtime_error);

    thrower.answer = nullptr;
    // Had the exception left the callback marked as still running, this registration would wait
    // for the message loop and "O" would be missing below.
    const PriorityListenerRegistration installedAtOnce (other, tree);
    EXPECT_EQ (change ("a"), "T:a O:a");
}

TEST_F (ListenerOrder, aListenerHearsATreeOnce)
{
    Witness ranked ("R", notes), unranked ("U", notes), late ("L", notes);
    // A second registration with the same priority is accepted, but doesn't lead to a second call.
    const PriorityListenerRegistration registrations[] = { { ranked, tree, rule }, { ranked, tree, rule }, { unranked, tree }, { unranked, tree } };
    EXPECT_EQ (change ("a"), "R:a U:a");
    // Another priority for the same listener and tree is refused, whichever of the two is the
    // default. The check after it wants the earlier registrations untouched.
    EXPECT_THROW (PriorityListenerRegistration (ranked, tree, synchroniser), std::logic_error);
    EXPECT_THROW (PriorityListenerRegistration (ranked, tree), std::logic_error);
    EXPECT_EQ (change ("a"), "R:a U:a");

    auto replaced = std::make_unique<PriorityListenerRegistration> (late, tree);
    // The new registration is made before the assignment destroys the old one, so for a moment
    // both exist. The end of the old one must not take the listener off the tree.
    replaced = std::make_unique<PriorityListenerRegistration> (late, tree);
    EXPECT_EQ (change ("a"), "R:a U:a L:a") << "the end of the former registration ended the new one";

    // An invalid tree is accepted and simply has nothing to report.
    const PriorityListenerRegistration nothingToHear (unranked, {});
}

// Each thread has its own tree, witnesses and notes, so a wrong order could only come from
// bookkeeping that the threads share.
TEST_F (ListenerOrder, threadsKeepTheirOrderApart)
{
    const auto changeOften = [] {
        juce::StringArray heard;
        juce::ValueTree own { "own" };
        Witness v ("V", heard), r ("R", heard);
        r.answer = [] (juce::ValueTree& changed, const juce::Identifier& property) {
            if (property == juce::Identifier ("a"))
                changed.setProperty ("b", changed["a"], nullptr);
        };

        const PriorityListenerRegistration registrations[] = { { v, own }, { r, own, rule } };

        for (int i = 0; i < 200; ++i)
        {
            // Each round is judged by itself: the rule answers "a" with "b", so the view hears "b"
            // before "a".
            heard.clear();
            own.setProperty ("a", i, nullptr);
            ASSERT_EQ (heard.joinIntoString (" "), "R:a R:b V:b V:a");
        }
    };

    std::thread other (changeOften);
    changeOften();
    // Joined before the test ends, as a std::thread that is destroyed while joinable terminates
    // the program.
    other.join();
}

}
