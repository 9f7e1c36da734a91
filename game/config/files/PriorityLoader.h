#pragma once
#include "game/config/files/AsyncFileProvider.h"

namespace config {

// The queue of downloads, by priority.
class PriorityLoader
{
public:
    explicit PriorityLoader(AsyncFileProvider& asyncFileProvider) : _asyncFileProvider(asyncFileProvider) {}

    // With `force` the download starts at once, however many run, and an equal one is removed from the queue.
    void ProcessTask(DownloadTask newTask, bool force);
    // Removes the first download of that uid from the queue, without calling its handlers. False when there is none.
    bool Remove(const Uid& uid);
    // Starts one download, when there is room.
    void Update();

private:
    std::vector<DownloadTask> _queue; // the next one first
    AsyncFileProvider& _asyncFileProvider;
};

}
