#include "tools/plugin-host/Actions.h"
#include "tools/plugin-host/EffectList.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/ScopedFramework.h"
#include "tools/plugin-host/TestSound.h"

#include <cstdlib>
#include <iostream>

namespace
{

using namespace Vantor::Hosting;

int fail (const juce::String& error)
{
    std::cerr << "plugin-host: " << error.replaceCharacters ("\r\n", "  ").trim() << std::endl;
    return EXIT_FAILURE;
}

int explain()
{
    std::cout << "plugin-host PLUGIN [ACTION ...]\n"
                 "Loads a VST2 or VST3 plug-in and does these things with it, in the order given:\n"
              << describeActions()
              << "plugin-host --write-effect-list\n"
                 "Tells VantorMirel which effects are installed.\n";
    return EXIT_SUCCESS;
}

int run (const juce::StringArray& arguments)
{
    if (arguments.isEmpty())
        return explain();

    juce::String error;

    if (arguments[0] == "--write-effect-list")
        return writeEffectList (error) ? EXIT_SUCCESS : fail (error);

    // A mistyped action must not cost the work of those before it.
    for (int i = 1; i < arguments.size(); ++i)
    {
        const auto* action = findAction (arguments[i]);

        if (action == nullptr)
            return fail ("there is no action \"" + arguments[i] + "\"; without arguments the program lists them");

        if (action->argument != nullptr && ++i == arguments.size())
            return fail (juce::String (action->name) + " needs " + action->argument);
    }

    PluginLoader loader;
    Session session;
    session.input = makeTestSound();
    session.plugin = loader.load (juce::File::getCurrentWorkingDirectory().getChildFile (arguments[0]), error);

    if (session.plugin == nullptr)
        return fail (error);

    for (int i = 1; i < arguments.size(); ++i)
    {
        const auto& action = *findAction (arguments[i]);
        const auto argument = action.argument != nullptr ? arguments[++i] : juce::String();

        if (! action.run (session, argument, error))
            return fail (error);
    }

    return EXIT_SUCCESS;
}

juce::StringArray readArguments (int argc, char** argv)
{
#if JUCE_WINDOWS
    juce::ignoreUnused (argc, argv);
    return juce::JUCEApplicationBase::getCommandLineParameterArray();
#else
    juce::StringArray arguments;

    for (int i = 1; i < argc; ++i)
        arguments.add (juce::String::fromUTF8 (argv[i]));

    return arguments;
#endif
}

}

int main (int argc, char** argv)
{
    const ScopedFramework framework;
    return run (readArguments (argc, argv));
}
