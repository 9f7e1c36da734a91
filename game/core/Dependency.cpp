#include "game/core/Dependency.h"
#include "game/services/IAnalyticsProvider.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace core {

namespace {
// Also those that were replaced: somebody may be in the middle of a call to one.
std::vector<std::unique_ptr<IInitializable>>& Owned()
{
    static auto& owned = *new std::vector<std::unique_ptr<IInitializable>>;
    return owned;
}
}

void Dependency::CreateDependencies(std::vector<Ref<IInitializable>> list, void (*bind)())
{
    references = std::move(list);
    _systems.clear();
    Owned().clear();
    started = 0;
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
void Dependency::StartNext()
{
    System& next = _systems.at(started++);
    ExecuteProgress();
    next.service->Initialize(OnInitialize);
}
// Most services call back at once: the next ones then start inside this call.
void Dependency::OnInitialize()
{
    ExecuteProgress();
    if (started == _systems.size())
        return;
    if (IsInitialized<services::IAnalyticsProvider>())
        services::AnalyticsHelper::Start::game_run(_systems[started].name);
    StartNext();
}
void Dependency::ExecuteProgress()
{
    Post([] { OnProgressChange.Raise(1 - float(_systems.size() - started) / float(_systems.size())); });
}

}
