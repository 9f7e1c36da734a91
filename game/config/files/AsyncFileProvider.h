#pragma once
#include "engine/web/Request.h"
#include "game/config/files/DownloadTask.h"
#include "game/config/files/SyncFileProvider.h"
#include <memory>

namespace config {

// Runs downloads, several at a time. One that fails makes room for the next.
class AsyncFileProvider
{
public:
    explicit AsyncFileProvider(int maxActiveThreads) : _maxActiveThreads(maxActiveThreads) {}

    // How many more may run; below 0 when some were forced.
    int Threads() const { return _maxActiveThreads - int(_active.size()); }
    void StartTask(DownloadTask task);
    // Called once a frame: reports the progress of the downloads, and ends those that are done.
    void Update();

private:
    struct AsyncDownloadTask
    {
        DownloadTask task;
        WebTransfer transfer;
    };
    std::string GetUrl(const DownloadTask& task) const;
    // Calls the download's handlers. Returns whether it has ended.
    bool Check(AsyncDownloadTask& running);
    void Complete(AsyncDownloadTask& running);
    void CompleteMedia(const DownloadTask& task);

    int _maxActiveThreads;
    std::vector<std::unique_ptr<AsyncDownloadTask>> _active;
    SyncFileProvider _syncFileProvider;
};

}
