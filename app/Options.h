#pragma once
#include <optional>
#include <string>

// What the command line says.
struct Options
{
    bool headless = false, help = false;
    std::string data, script, cloud, scene = "/main";
    std::optional<int> seed;

    // Throws with a message for the player when a word isn't known.
    static Options Read(int argc, char** argv);
    static const char* Help();
};
