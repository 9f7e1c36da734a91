#include "app/Options.h"
#include "engine/script/Script.h"
#include <stdexcept>

const char* Options::Help()
{
    return "./play [--headless] [--script FILE] [--data DIR] [--seed N] [--scene PATH] [--cloud FILE]\n"
           "  --headless     without a window, as fast as it can, on a clock of its own\n"
           "  --script FILE  plays the steps of a file, then ends; status 1 when one fails\n"
           "  --data DIR     keeps saved games and settings there\n"
           "  --seed N       the same chances every time\n"
           "  --scene PATH   begins there instead, such as /playground/yard\n"
           "  --cloud FILE   what its makers have changed from afar: a JSON object of texts, also at a web address\n";
}
Options Options::Read(int argc, char** argv)
{
    Options options;
    for (int i = 1; i < argc; i++)
    {
        std::string word = argv[i];
        auto value = [&] {
            if (++i < argc) return std::string(argv[i]);
            throw std::runtime_error(word + " needs a value");
        };
        if (word == "--headless") options.headless = true;
        else if (word == "--help" || word == "-h") options.help = true;
        else if (word == "--script") options.script = value();
        else if (word == "--data") options.data = value();
        else if (word == "--scene") options.scene = value();
        else if (word == "--cloud") options.cloud = value();
        else if (word == "--seed") options.seed = int(engine::ScriptNumber(value()));
        else throw std::runtime_error("\"" + word + "\" is not known");
    }
    return options;
}
