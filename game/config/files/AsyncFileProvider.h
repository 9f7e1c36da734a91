#pragma once
#include "engine/web/Request.h"
#include "game/config/files/DownloadTask.h"
#include "game/config/files/SyncFileProvider.h"
#include <memory>

namespace config {

// Runs downloads. Whatever happens to one, its place is free afterwards.
class AsyncFileProvider
{
public:
    explicit AsyncFileProvider(int maxActiveThreads) : _maxActiveThreads(maxActiveThreads) {}

    // How many more may run; below 0 when others were forced.
    int Threads() const { return _maxActiveThreads - int(_active.size()); }
    void StartTask(DownloadTask task);
    // Once a frame: tells how far the downloads are, and ends those that are done.
    void Update();

private:
    struct AsyncDownloadTask
    {
        DownloadTask task;
        WebTransfer transfer;
    };
    std::string GetUrl(const DownloadTask& task) const;
    // Whether it has ended and told its caller.
    bool Check(AsyncDownloadTask& running);
    void Complete(AsyncDownloadTask& running);
    void CompleteMedia(const DownloadTask& task);

    int _maxActiveThreads;
    std::vector<std::unique_ptr<AsyncDownloadTask>> _active;
    SyncFileProvider _syncFileProvider;
};

}
