#pragma once
#include "engine/object/Component.h"
#include <string>
#include <vector>

// Plays the game like a player: one step a line, "# …" a note. It works the same with and without a window.
//
//   wait 2                 tap "New game"          picture home.png
//   until btnStart 10      log the hut is built    quit
//
// Steps.cpp begins with the list of all steps. One that can't do what it says ends the run, and tells what was in view instead.
namespace engine {

using ScriptWords = std::vector<std::string>;
// A step goes on over many frames as any routine does, and fails by throwing what a reader should know.
using ScriptStep = Routine (*)(ScriptWords words);

// `usage` tells the words, such as "wait SECONDS"; those in brackets may be left out.
void AddScriptStep(const std::string& usage, ScriptStep step);

class ScriptRunner : public Component
{
public:
    // Reads the file whole: a step that isn't known is reported before anything runs.
    void Play(const std::string& path);
    void PlayText(const std::string& text, const std::string& file);
    bool HasEnded() const { return ended; }
    // 0 when every step did what it says, and nothing else reported an error meanwhile.
    int Status() const { return status; }
    // Ends the run after this step.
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

// What one line says, as a part of something longer: co_await ScriptLine("tap btnClose"). Throws what that step does.
Routine ScriptLine(const std::string& line);

// In view, with nothing over it, while touches count.
bool IsWithinReach(const std::string& widget);

// A number among a step's words; throws when it is none.
float ScriptNumber(const std::string& word);

}
