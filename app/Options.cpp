/*
 * Turns the words of the command line into an Options value and holds the text that explains them.
 * Read goes through the words once, from left to right, and an option that takes a value uses up
 * the word after it as well. When an option is given twice, the later one counts. A word it
 * doesn't know, or a value that isn't there, throws, and main prints the message.
 */
#include "app/Options.h"
#include "engine/script/Script.h"
#include <stdexcept>

const char* Options::Help()
{
    return "./play plays the game, and goes on from where it was left. The mouse is a finger; there are keys, too:\n"
           "  W A S D or arrows  walk              Space  strike, for as long as it is held\n"
           "  E  use or gather what is near        F      let the hands gather alone\n"
           "  C  sneak                             Esc    back\n"
           "It can be told:\n"
           "  --data DIR     keep the saved game and the settings there, not in build/data\n"
           "  --scene PATH   begin elsewhere, such as in /playground/creatures\n"
           "  --headless     no window, and as fast as it can, on a clock of its own\n"
           "  --script FILE  play the steps of a file, then end; status 1 when one fails\n"
           "  --seed N       the same chances every time\n"
           "  --cloud FILE   what its makers have changed from afar: a JSON object of texts, also at a web address\n";
}
Options Options::Read(int argc, char** argv)
{
    // Whatever isn't named keeps its default from the header, such as the scene "/main" and no
    // seed.
    Options options;
    // Word 0 is the program's own name.
    for (int i = 1; i < argc; i++)
    {
        std::string word = argv[i];
        // It shares i with the loop and moves it on, so the loop never sees the value as an
        // option. The next word is taken whatever it looks like.
        auto value = [&] {
            if (++i < argc) return std::string(argv[i]);
            throw std::runtime_error(word + " needs a value; ./play --help tells which");
        };
        if (word == "--headless") options.headless = true;
        else if (word == "--help" || word == "-h") options.help = true;
        else if (word == "--script") options.script = value();
        else if (word == "--data") options.data = value();
        else if (word == "--scene") options.scene = value();
        else if (word == "--cloud") options.cloud = value();
        else if (word == "--seed") options.seed = int(engine::ScriptNumber(value()));
        else throw std::runtime_error("\"" + word + "\" is not known; ./play --help tells what is");
    }
    return options;
}
