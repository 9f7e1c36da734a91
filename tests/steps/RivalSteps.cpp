/*
 * Lets a script wait until a chosen raider is in a named state, as in "rival 2 fighting 10". The
 * first word picks a raider from the current stage's list and the second a row of a table of
 * conditions. That condition is then asked once a frame until it holds or the time is up, and
 * failures end the step with an exception.
 */
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/world/Here.h"

// Steps of scripts about other raiders.
namespace debug {

using actors::EnemyFakePvpController;

// Counts types derived from T too. Without a controller or a current action it is false, since a
// cast of null gives null.
template<class T> static bool Does(const EnemyFakePvpController& who)
{
    const auto& controller = who.ActionController();
    return controller && dynamic_cast<T*>(controller->Action().get());
}
struct RivalState { const char* name; bool (*holds)(const EnemyFakePvpController& who); };
static constexpr RivalState States[] = {
    {"working", [](const EnemyFakePvpController& who) { return Does<actors::WorkAction>(who); }},
    {"fighting", [](const EnemyFakePvpController& who) { return Does<actors::CombatAction>(who); }},
    {"fleeing", [](const EnemyFakePvpController& who) { return who.IsRunningAway() && !who.IsDead(); }},
    {"fallen", [](const EnemyFakePvpController& who) { return who.IsDead(); }}};

static std::vector<Ref<EnemyFakePvpController>> Everybody()
{
    Ref<actors::PvpManagerStageComponent> others = world::StageComponentHere<actors::PvpManagerStageComponent>();
    return others ? others->Everybody() : std::vector<Ref<EnemyFakePvpController>>();
}
// The raider with that number. They are counted from 1 in the order in which they come.
static Ref<EnemyFakePvpController> Find(const std::string& word)
{
    std::vector<Ref<EnemyFakePvpController>> all = Everybody();
    size_t number = size_t(ScriptNumber(word));
    // Number 2 gives all[1]; 0 or a number past the end throws, also when the stage has no
    // raiders.
    return number >= 1 && number <= all.size() ? all[number - 1] : throw std::runtime_error(Format("there are {0} of them", all.size()));
}
// Waits until the raider is in that state; without seconds he must be now.
static Routine ExpectRival(ScriptWords words)
{
    auto state = std::ranges::find(States, words[1], &RivalState::name);
    if (state == std::end(States))
        throw std::invalid_argument("they are working, fighting, fleeing or fallen");
    Ref<EnemyFakePvpController> who = Find(words[0]);
    // Without seconds the end is now: a state that already holds passes, any other fails in the
    // first round without waiting a frame.
    for (double end = Time() + (words.size() > 2 ? ScriptNumber(words[2]) : 0); !state->holds(*who);)
    {
        if (Time() >= end)
            throw std::runtime_error(who->GhostModel()->Name + " isn't " + words[1]);
        co_await NextFrame();
    }
}

static const bool added = (AddScriptStep("rival NUMBER STATE [SECONDS]", ExpectRival), true);

}
