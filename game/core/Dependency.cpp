#include "game/core/Dependency.h"
#include "engine/base/Text.h"
#include "game/core/IAwaited.h"

namespace core {

namespace {
// The services that Dependency has made. Replaced ones stay here, since a call to one may still be running.
std::vector<std::unique_ptr<IInitializable>>& Owned()
{
    static auto& owned = *new std::vector<std::unique_ptr<IInitializable>>;
    return owned;
}
Tween silence;                                           // runs out when the service that was started last doesn't call back
}

void Dependency::CreateDependencies(std::vector<Ref<IInitializable>> list, void (*bind)())
{
    references = std::move(list);
    _systems.clear();
    Owned().clear();
    started = 0;
    silence.Stop();
    changes++;
    bind();
    OnProgressChange.Raise(0);
}

void Dependency::Add(std::string_view name, IInitializable& service, std::unique_ptr<IInitializable> owned)
{
    _systems.push_back({name, service});
    changes++;
    if (owned)
        Owned().push_back(std::move(owned));
}
void Dependency::Replace(size_t place, std::unique_ptr<IInitializable> service)
{
    _systems.at(place).service = *service;
    changes++;
    Owned().push_back(std::move(service));
}

void Dependency::Initialize()
{
    started = 0;
    StartNext();
}
// Starts the next service, when the one before has called back, has failed, or hasn't answered in time. Later calls from that one are ignored.
void Dependency::StartNext()
{
    const System next = _systems.at(started++);
    ExecuteProgress();
    auto goOn = [number = started] {
        if (number == started)
            OnInitialize();
    };
    auto* awaited = dynamic_cast<IAwaited*>(next.service.Get());
    if (!awaited || !awaited->AsksPlayer())
        silence = After(IAwaited::Patience, {next.service.Get(), [next, awaited, goOn] {
            LogWarning(Format("{0} is silent: the game starts without it", next.name));
            if (awaited)
                awaited->StopWaiting();
            goOn();
        }}).SetUnscaled();
    try { next.service->Initialize({next.service.Get(), goOn}); }
    catch (...)
    {
        LogFailure(AsMortal(next.service.Get())->Life(), "the start of a service");
        goOn();
    }
}
// Called by each service when it is ready. Most call at once: then the next ones start inside this call.
void Dependency::OnInitialize()
{
    silence.Stop();
    ExecuteProgress();
    if (started == _systems.size())
        return;
    OnStart.Raise(_systems[started].name);
    StartNext();
}
void Dependency::ExecuteProgress()
{
    Post([] { OnProgressChange.Raise(1 - float(_systems.size() - started) / float(_systems.size())); });
}

}
