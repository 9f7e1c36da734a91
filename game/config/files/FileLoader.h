#pragma once
#include "game/config/files/PriorityLoader.h"
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"

namespace config {

// What callers ask for files. Handlers are called on the main thread, later unless a request is refused.
class FileManager
{
public:
    explicit FileManager(PriorityLoader& priorityLoader) : _priorityLoader(priorityLoader) {}

    void LoadBytes(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Bytes, force); }
    void LoadText(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Text, force); }
    void LoadTexture(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::Texture, force); }
    void LoadAudioClip(DownloadTask task, bool force = false) { Load(std::move(task), HandlerTypes::AudioClip, force); }
    // Brings the file to the device without handing it out. The former one stays until the new one is whole.
    void CacheFile(DownloadTask task) { Load(std::move(task), HandlerTypes::File, false); }
    // Only one that hasn't started yet.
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

// Keeps the loader's work going over all scenes.
class LoadQueue : public core::MBSingleton<LoadQueue> {};

// The service that loads files from the web and keeps files on the device.
//     The<FileLoader>().Manager().LoadText({.uid = {url}, .OnDownload = {this, &Map::Read}});
// It works as soon as it exists; downloads begin with its start.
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
