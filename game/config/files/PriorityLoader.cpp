/*
 * Keeps waiting downloads sorted and hands them to the provider, at most one per Update and only
 * while it has room. Forced ones skip both the order and the limit.
 */
#include "game/config/files/PriorityLoader.h"

namespace config {

void PriorityLoader::ProcessTask(DownloadTask newTask, bool force)
{
    if (newTask.uid.getUrl().empty())
        return newTask.OnError(newTask.uid, "Url is null or empty");
    auto equal = std::find_if(_queue.begin(), _queue.end(), [&](const DownloadTask& task) { return task.Equals(newTask); });
    if (equal != _queue.end() && !force)
        return newTask.OnError(newTask.uid, "Task already contains in stack");
    if (equal != _queue.end())
        _queue.erase(equal);
    if (force)
        return _asyncFileProvider.StartTask(std::move(newTask));
    // Goes before the first one of lower priority, thus behind its equals: a new 3 in 5, 3, 1
    // gives 5, 3, 3, 1.
    auto after = std::find_if(_queue.begin(), _queue.end(), [&](const DownloadTask& task) { return task.Priority < newTask.Priority; });
    _queue.insert(after, std::move(newTask));
}

bool PriorityLoader::Remove(const Uid& uid)
{
    auto found = std::find_if(_queue.begin(), _queue.end(), [&](const DownloadTask& task) { return task.uid == uid; });
    if (found == _queue.end())
        return false;
    _queue.erase(found);
    return true;
}

void PriorityLoader::Update()
{
    if (_queue.empty() || _asyncFileProvider.Threads() <= 0)
        return;
    // Taken out of the queue before it starts, because StartTask may call handlers, and these may
    // change the queue.
    DownloadTask next = std::move(_queue.front());
    _queue.erase(_queue.begin());
    _asyncFileProvider.StartTask(std::move(next));
}

}
