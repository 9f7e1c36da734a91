#pragma once
#include "game/config/files/PriorityLoader.h"
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"

namespace config {

// Loads files for all callers. Handlers are called on the main thread; for a request that is refused or forced perhaps at once.
// So far the game only loads texts.
class FileManager
{
public:
    explicit FileManager(PriorityLoader& priorityLoader) : _priorityLoader(priorityLoader) {}

    void LoadBytes(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Bytes, force); }
    void LoadText(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Text, force); }
    void LoadTexture(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Texture, force); }
    void LoadAudioClip(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::AudioClip, force); }
    // Downloads a file to the device without reading it. The former file stays until the new one is complete.
    void CacheFile(DownloadTask task) { Load(std::move(task), HandlerTypes::File, false); }
    // Cancels a download that hasn't started yet; false when there is none.
    bool CancelLoad(const Uid& uid) { return _priorityLoader.Remove(uid); }
    bool Exist(const Uid& uid) const { return SyncFileProvider().Exists(uid); }

private:
    void Load(DownloadTask task, HandlerTypes type, bool force)
    {
        task.Type = type;
        _priorityLoader.ProcessTask(std::move(task), force);
    }
    PriorityLoader& _priorityLoader;
};

// Runs the loader's routine in all scenes.
class LoadQueue : public core::MBSingleton<LoadQueue> {};

// The service that downloads files, and stores them on the device.
//     The<FileLoader>().Manager().LoadText({.uid = {url}, .OnDownload = {this, &Map::Read}});
// It takes requests at any time. Downloads begin when the service has been started.
class FileLoader : public Mortal, public core::IInitializable
{
public:
    static constexpr int Concurrent = 5; // downloads that may run at once

    ~FileLoader() override { _routine.Stop(); }
    void Initialize(Handler<> onInitialize) override;
    FileManager& Manager() { return _fileManager; }
    const SyncFileProvider& FileProvider() const { return _syncFileProvider; }

private:
    Routine UpdateQueue();

    SyncFileProvider _syncFileProvider;
    AsyncFileProvider _asyncFileProvider{Concurrent};
    PriorityLoader _priorityLoader{_asyncFileProvider};
    FileManager _fileManager{_priorityLoader};
    RoutineHandle _routine;
};

}
