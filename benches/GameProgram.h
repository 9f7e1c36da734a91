#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <string>
#include <string_view>

namespace bench {

// The seconds from the start of the game's program until a script with these steps has ended. It is the best of several runs, since other work
// on the machine only makes it longer.
inline double SecondsOfGame(const std::string& arguments, const std::string& steps, int rounds = 9)
{
    const std::string script = "build/seconds-of-game.txt";
    std::ofstream(script) << steps << "\nlog seen\nquit\n";
    double best = 1e9;
    for (int i = 0; i < rounds; i++)
    {
        auto start = std::chrono::steady_clock::now();
        FILE* game = popen(("build/play/game " + arguments + " --script " + script).c_str(), "r");
        char line[256];
        bool seen = false;
        while (!seen && game && std::fgets(line, sizeof line, game)) seen = std::string_view(line) == "seen\n";
        if (seen) best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        if (game) pclose(game);
    }
    return best;
}

}
