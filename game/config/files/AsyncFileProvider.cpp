#include "game/config/files/AsyncFileProvider.h"
#include "engine/storage/Files.h"

namespace config {

namespace {
// A caller's mistake must not keep the place of its download.
template<class... Args> void Tell(const Handler<Args...>& handler, const std::type_identity_t<Args>&... args)
{
    try { handler(args...); }
    catch (...) { LogFailure(handler.Owner(), "the answer to a download"); }
}
}

std::string AsyncFileProvider::GetUrl(const DownloadTask& task) const
{
    bool isKept = task.Source == DownloadSources::CachedWWW && _syncFileProvider.Exists(task.uid);
    bool isRemote = task.Source == DownloadSources::CachedWWW && !isKept;
    return UidResolver::GetPath(task.uid, isRemote ? DownloadSources::RemoteWWW : task.Source);
}

void AsyncFileProvider::StartTask(DownloadTask task)
{
    WebRequest request;
    try
    {
        request.url = GetUrl(task);
        if (task.Type == HandlerTypes::File)
            request.file = UidResolver::GetPath(task.uid, DownloadSources::LocalFile);
    }
    catch (const FileError& error) { return Tell(task.OnError, task.uid, error.what()); }
    request.headers = {{"keep-alive", "timeout=5, max=1000"}};
    request.timeout = float(task.Timeout);
    if (task.Type == HandlerTypes::Text)
        request.read = ReadAsText;

    AsyncDownloadTask* running = _active.emplace_back(new AsyncDownloadTask{std::move(task), Send(std::move(request))}).get();
    if (Check(*running))
        std::erase_if(_active, [running](auto& one) { return one.get() == running; });
}

void AsyncFileProvider::Update()
{
    for (size_t i = 0; i < _active.size();) // answers may start others, which come last
        if (Check(*_active[i])) _active.erase(_active.begin() + ptrdiff_t(i));
        else i++;
}

bool AsyncFileProvider::Check(AsyncDownloadTask& running)
{
    const DownloadTask& task = running.task;
    if (!running.transfer.IsDone())
        Tell(task.OnProgress, task.uid, running.transfer.Progress());
    else if (const WebAnswer& answer = running.transfer.Answer(); answer.result != WebResult::Success)
        Tell(task.OnError, task.uid, answer.error);
    else
        Complete(running);
    return running.transfer.IsDone();
}
void AsyncFileProvider::Complete(AsyncDownloadTask& running)
{
    const DownloadTask& task = running.task;
    if (task.Type == HandlerTypes::File)
        return Tell(task.OnCache, task.uid);
    const std::string& body = running.transfer.Answer().body;
    if (task.NeedSave)
        _syncFileProvider.Save(task.uid, body);
    Tell(task.OnDownload, task.uid, body);
}

}
