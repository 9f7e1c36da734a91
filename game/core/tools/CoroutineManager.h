// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/core/MBSingleton.h"

namespace core {

// Runs routines, and has the clock by which they wait.
struct ICoroutineExecutionProvider
{
    virtual ~ICoroutineExecutionProvider() = default;
    virtual float Time() const = 0;                      // seconds
    virtual RoutineHandle StartCoroutine(Routine routine) = 0;
    virtual void StopCoroutine(RoutineHandle routine) = 0;
    virtual void StopAllCoroutines() = 0;
};

// Runs the routines of code that is no component:
//     CoroutineManager::StartCoroutine(Greet());    …    co_await ManageableWaitForSeconds(2);
struct CoroutineManager
{
    static ICoroutineExecutionProvider& Provider();
    // With none, the default provider is used again.
    static void SetProvider(Ref<ICoroutineExecutionProvider> provider) { _provider = provider; }
    static float Time() { return Provider().Time(); }
    static RoutineHandle StartCoroutine(Routine routine) { return Provider().StartCoroutine(std::move(routine)); }
    static void StopCoroutine(RoutineHandle routine) { Provider().StopCoroutine(routine); }
    static void StopAllCoroutines() { Provider().StopAllCoroutines(); }

private:
    static inline Ref<ICoroutineExecutionProvider> _provider;
};

// Waits by the clock of CoroutineManager.
inline auto ManageableWaitForSeconds(float seconds)
{
    return Until([start = CoroutineManager::Time(), seconds] { return CoroutineManager::Time() - start >= seconds; });
}

class DefaultCoroutineExecutionProvider : public MBSingleton<DefaultCoroutineExecutionProvider>, public ICoroutineExecutionProvider
{
public:
    float Time() const override { return float(engine::Time()); }
    RoutineHandle StartCoroutine(Routine routine) override { return Start(std::move(routine)); }
    void StopCoroutine(RoutineHandle routine) override { routine.Stop(); }
    void StopAllCoroutines() override { StopAllRoutines(); }
};

// A clock that only moves when it is told to. It runs no routines.
class ManageableCorotineExecutionProvider : public Mortal, public ICoroutineExecutionProvider
{
public:
    void MoveNextTime(float seconds) { _time += seconds; }
    float Time() const override { return _time; }
    RoutineHandle StartCoroutine(Routine) override { return {}; }
    void StopCoroutine(RoutineHandle) override {}
    void StopAllCoroutines() override {}

private:
    float _time = 0;
};

}
