#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/ghosts/EnemyFakePvpController.h"
#include "game/quests/ghosts/PvpManager.h"
#include "game/quests/ghosts/PvpManagerStageComponent.h"
#include "game/world/Here.h"

// Steps of scripts about the other people on the way.
namespace debug {

using quests::EnemyFakePvpController;

// From the next place on, they are as that file says.
static Routine SetRivals(ScriptWords words)
{
    std::optional<config::PvpModel> model = ReadJson<config::PvpModel>(Folder(".").Read(words[0]));
    if (!model)
        throw std::runtime_error("it doesn't say who they are");
    core::Dependency::Set<quests::PvpManager>(std::make_unique<quests::PvpManager>(*model));
    co_return;
}

template<class T> static bool Does(const EnemyFakePvpController& who)
{
    const auto& controller = who.ActionController();
    return controller && dynamic_cast<T*>(controller->Action().get());
}
struct RivalState { const char* name; bool (*holds)(const EnemyFakePvpController& who); };
static constexpr RivalState States[] = {
    {"here", [](const EnemyFakePvpController& who) { return who.Object().IsActive(); }},
    {"gone", [](const EnemyFakePvpController& who) { return !who.Object().IsActive(); }},
    {"working", [](const EnemyFakePvpController& who) { return Does<actors::WorkAction>(who); }},
    {"fighting", [](const EnemyFakePvpController& who) { return Does<actors::CombatAction>(who); }},
    {"fleeing", [](const EnemyFakePvpController& who) { return who.IsRunningAway() && !who.IsDead(); }},
    {"fallen", [](const EnemyFakePvpController& who) { return who.IsDead(); }}};

static std::vector<Ref<EnemyFakePvpController>> Everybody()
{
    Ref<quests::PvpManagerStageComponent> others = world::StageComponentHere<quests::PvpManagerStageComponent>();
    return others ? others->Everybody() : std::vector<Ref<EnemyFakePvpController>>();
}
// They are counted from 1 in the order in which they come.
static Ref<EnemyFakePvpController> Find(const std::string& word)
{
    std::vector<Ref<EnemyFakePvpController>> all = Everybody();
    size_t number = size_t(ScriptNumber(word));
    return number >= 1 && number <= all.size() ? all[number - 1] : throw std::runtime_error(Format("there are {0} of them", all.size()));
}
// He comes at once, and there.
static Routine MeetRival(ScriptWords words)
{
    Find(words[0]);
    core::Game().StageManager->GetStageComponent<quests::PvpManagerStageComponent>()->Pop(core::IntPoolIdentifier(int(ScriptNumber(words[0])) - 1), {ScriptNumber(words[1]), 0, ScriptNumber(words[2])});
    co_return;
}
// Waits until it is so; without seconds it has to be so now.
static Routine ExpectRival(ScriptWords words)
{
    auto state = std::ranges::find(States, words[1], &RivalState::name);
    if (state == std::end(States))
        throw std::invalid_argument("they are here, gone, working, fighting, fleeing or fallen");
    Ref<EnemyFakePvpController> who = Find(words[0]);
    for (double end = Time() + (words.size() > 2 ? ScriptNumber(words[2]) : 0); !state->holds(*who);)
    {
        if (Time() >= end)
            throw std::runtime_error(who->GhostModel()->Name + " isn't " + words[1]);
        co_await NextFrame();
    }
}
static Routine PrintRivals(ScriptWords)
{
    for (const Ref<EnemyFakePvpController>& each : Everybody())
    {
        Vector3 place = each->Object().Position();
        std::string does;
        for (const RivalState& state : States)
            does += state.holds(*each) ? std::string(" ") + state.name : "";
        LogInfo(Format("{0}, {1}, at {2:0.0} {3:0.0}, health {4}:{5}{6}", each->GhostModel()->Name, each->GhostModel()->Id, place.x, place.z, each->Model()->Health()->CurrentValue(), does,
                       each->Target() ? ", after " + each->Target().Object().Path() : ""));
    }
    co_return;
}

static const bool added = (AddScriptStep("rivals-are FILE", SetRivals), AddScriptStep("rival NUMBER STATE [SECONDS]", ExpectRival), AddScriptStep("meet-rival NUMBER X Z", MeetRival), AddScriptStep("rivals", PrintRivals), true);

}
