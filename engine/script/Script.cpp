/*
 * Turns script text into a list of checked steps, then runs them one after another in a coroutine.
 * Steps register by usage text, from which the allowed number of words is derived. PlayText
 * resolves each line before Run starts, so a typo in the last line fails before the first step
 * acts. While Run waits for a step, Update watches the count of logged errors; both report through
 * FailStep, and `ended` keeps a failure from being reported twice.
 */
#include "engine/script/Script.h"
#include "engine/base/ErrorCount.h"
#include "engine/base/Log.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/object/SceneObject.h"
#include <fstream>
#include <iterator>
#include <sstream>

namespace engine {

struct KnownStep { ScriptStep step; std::string usage; size_t least, most; };
// The map is made on first use, because steps are added while static variables are still being
// initialized, in no fixed order between source files.
static std::map<std::string, KnownStep>& Steps()
{
    static std::map<std::string, KnownStep> steps;
    return steps;
}
// Shared by all runners. Run looks at it between steps, so the current step still finishes.
static bool quitting = false;

void ScriptRunner::Quit() { quitting = true; }

// Splits a line into its words. Several words in quotes count as one.
static ScriptWords Split(const std::string& line)
{
    ScriptWords words;
    std::string word;
    bool quoted = false, any = false;
    // The added space ends the last word. `any` lets "" count as an empty word.
    for (char c : line + " ")
    {
        if (c == '"') quoted = !quoted, any = true;
        else if (c != ' ' || quoted) word += c, any = true;
        else if (any) words.push_back(std::exchange(word, {})), any = false;
    }
    return words;
}
void AddScriptStep(const std::string& usage, ScriptStep step)
{
    ScriptWords words = Split(usage);
    size_t optional = std::count_if(words.begin(), words.end(), [](const std::string& word) { return word[0] == '['; });
    // "until WIDGET [SECONDS]" has 3 words, 1 of them optional: at least 1 and at most 2 after the
    // name. TEXT in the last word lifts the upper limit.
    Steps()[words[0]] = {step, usage, words.size() - 1 - optional, words.back().find("TEXT") != std::string::npos ? SIZE_MAX : words.size() - 1};
}
// Finds the step of a line, and removes its name from the words.
static ScriptStep StepOf(ScriptWords& words)
{
    auto known = Steps().find(words[0]);
    if (known == Steps().end())
    {
        std::string names;
        for (auto& [step, info] : Steps()) names += "\n  " + info.usage;
        throw std::invalid_argument("there is no step \"" + words[0] + "\". There are:" + names);
    }
    words.erase(words.begin());
    if (words.size() < known->second.least || words.size() > known->second.most) throw std::invalid_argument("it reads: " + known->second.usage);
    return known->second.step;
}
// Not a coroutine itself, so an unknown step or a wrong number of words throws at the call. The
// line needs at least one word.
Routine ScriptLine(const std::string& line)
{
    ScriptWords words = Split(line);
    ScriptStep step = StepOf(words);
    return step(std::move(words));
}
float ScriptNumber(const std::string& word)
{
    char* end;
    float value = std::strtof(word.c_str(), &end);
    // "2s" fails because `end` stops at the s. An empty word needs its own check, as `end` is then
    // at the terminator.
    if (word.empty() || *end) throw std::runtime_error("\"" + word + "\" is no number");
    return value;
}

// ---- running
void ScriptRunner::Play(const std::string& path)
{
    std::ifstream file(path);
    if (!file) return Fail("there is no script \"" + path + "\"");
    PlayText({std::istreambuf_iterator<char>(file), {}}, path);
}
void ScriptRunner::PlayText(const std::string& text, const std::string& file)
{
    name = file;
    std::istringstream all(text);
    int number = 0;
    for (std::string line; std::getline(all, line);)
    {
        number++;
        ScriptWords words = Split(line);
        if (words.empty() || words[0][0] == '#') continue;
        // Braces evaluate from left to right, so StepOf has removed the name before the words are
        // copied.
        try { lines.push_back({number, StepOf(words), words, line}); }
        catch (const std::exception& e) { return Fail(name + ":" + std::to_string(number) + ": " + e.what()); }
    }
    quitting = false;
    // Only errors logged from here on count against the script.
    errorsBefore = LoggedErrors();
    Start(Run());
}
Routine ScriptRunner::Run()
{
    for (; now < lines.size() && !quitting && !ended; now++)
    {
        std::string failure;
        try
        {
            Routine step = lines[now].step(lines[now].words);
            co_await step;
        }
        catch (const std::exception& e) { failure = e.what(); }
        // Update may have failed the script while the step was waiting; a second report would be
        // noise.
        if (failure.empty() || ended) continue;
        FailStep(failure + "\nIn view:\n" + ListWidgets());
        co_return;
    }
    Update();                                            // checks for errors of the last step
    ended = true;
}
// An error that the game logs fails the script, too.
void ScriptRunner::Update()
{
    // Run also calls this for a script without steps, where FailStep would have no line to name.
    if (!ended && !lines.empty() && LoggedErrors() > errorsBefore) FailStep("there was an error, see above");
}
void ScriptRunner::FailStep(const std::string& message)
{
    // After the last step `now` equals the number of lines: with 3 lines, 3 becomes index 2.
    const Line& line = lines[std::min(now, lines.size() - 1)];
    Fail(name + ":" + std::to_string(line.number) + ": " + line.text + ": " + message);
}
void ScriptRunner::Fail(const std::string& message)
{
    LogError(message);
    ended = true;
    status = 1;
}
COMPONENT(ScriptRunner)

}
