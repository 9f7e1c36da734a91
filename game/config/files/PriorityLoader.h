#pragma once
#include "game/config/files/AsyncFileProvider.h"

namespace config {

// The downloads that wait for their turn.
class PriorityLoader
{
public:
    explicit PriorityLoader(AsyncFileProvider& asyncFileProvider) : _asyncFileProvider(asyncFileProvider) {}

    // A forced one starts at once, however many run, and takes the place of an equal one that waits.
    void ProcessTask(DownloadTask newTask, bool force);
    // Forgets the first waiting one for the uid; its handlers are never called. False when none waits.
    bool Remove(const Uid& uid);
    // Starts at most one, when there is room.
    void Update();

private:
    std::vector<DownloadTask> _queue; // the next one first
    AsyncFileProvider& _asyncFileProvider;
};

}
