#pragma once
#include <optional>
#include <string>

// The options of the command line.
struct Options
{
    bool headless = false, help = false;
    std::string data, script, cloud, scene = "/main";
    std::optional<int> seed;

    // Throws an error with a message for the player when an option is wrong.
    static Options Read(int argc, char** argv);
    static const char* Help();
};
