#pragma once
#include "engine/object/Component.h"
#include <string>
#include <vector>

// Plays the game by a script, which does what players can do. Each line is a step, and "# …" a comment. It works the same with and without a window.
//
//   wait 2                 tap "New game"          picture home.png
//   until btnStart 10      log the hut is built    quit
//
// Steps.cpp begins with a list of all steps. When a step fails, the script ends, and the log tells what was visible.
namespace engine {

using ScriptWords = std::vector<std::string>;
// The function of a step. It can last many frames. When it fails, it throws an error with the reason.
using ScriptStep = Routine (*)(ScriptWords words);

// Adds a kind of step. `usage` has its name and its words, such as "wait SECONDS"; those in brackets can be left out.
void AddScriptStep(const std::string& usage, ScriptStep step);

class ScriptRunner : public Component
{
public:
    // Starts a script. Unknown steps are reported before anything runs.
    void Play(const std::string& path);
    void PlayText(const std::string& text, const std::string& file);
    bool HasEnded() const { return ended; }
    // The exit status: 0 when all steps have succeeded, and no error was logged meanwhile.
    int Status() const { return status; }
    // Ends the script after this step.
    static void Quit();

    void Update() override;

private:
    struct Line { int number; ScriptStep step; ScriptWords words; std::string text; };
    Routine Run();
    void Fail(const std::string& message);
    void FailStep(const std::string& message);

    std::string name;
    std::vector<Line> lines;
    size_t now = 0;
    bool ended = false;
    int status = 0, errorsBefore = 0;
};

// Runs one line of a script, for steps that consist of others. Throws when that fails. Make a long text before the line with co_await: see Routine.h.
Routine ScriptLine(const std::string& line);

// Whether the player could touch the widget now: it is visible, nothing lies over it, and touches are switched on.
bool IsWithinReach(const std::string& widget);

// Reads a number in the words of a step. Throws when it is none.
float ScriptNumber(const std::string& word);

}
