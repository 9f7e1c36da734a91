/*
 * Binds the few services that saved values and timers need, counts the visit in the save, and has
 * a repeating timer report the loaves to TakeOut. The bindings and Initialize must come first,
 * since everything after them asks for those services.
 */
#include "game/playground/Bakery.h"
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/TimerManager.h"

namespace playground {

COMPONENT(Bakery, _secondsPerLoaf)

void Bakery::Started()
{
    core::Dependency::CreateDependencies({}, [] {
        core::Dependency::Bind<core::TimeManager>("Clock");
        core::Dependency::Bind<save::DataBaseManager>("Save");
        core::Dependency::Bind<save::PlayerDataDb>("Values");
        core::Dependency::Bind<save::TimerManager>("Timers");
    });
    core::Dependency::Initialize();

    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    player.SetInt("bakery_visits", player.GetInt("bakery_visits") + 1);
    LogInfo(Format("visit {0} to the bakery", player.GetInt("bakery_visits")));

    Ref<core::ITimer> oven = The<core::ITimerManager>().GetOrCreateTimer("bakery_oven");
    // TakeOut is subscribed before Setup, so no loop can end unheard between the two calls.
    oven->Subscribe({}, {this, &Bakery::TakeOut}, {});
    oven->Setup({.loops = -1, .loopSpan = TimeSpan::FromSeconds(_secondsPerLoaf)});
}
// Gets a number, so one call can stand for several loaves.
void Bakery::TakeOut(int loaves) { LogInfo(Format("{0} loaves are done", loaves)); }

}
