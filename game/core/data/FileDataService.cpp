/*
 * Holds all values in a map in memory and writes it whole, as one JSON file, once the changes
 * pause.
 */
#include "game/core/data/FileDataService.h"
#include "engine/storage/Files.h"

namespace core {

COMPONENT(FileDataService)

void FileDataService::Load()
{
    read_.clear();
    if (!DataFolder().Has(path))
        return;
    auto stored = ReadJson<std::map<std::string, std::string>>(DataFolder().Read(path));
    // read_ is empty by now, and the file is left as it was.
    if (!stored)
        throw std::runtime_error(DataFolder().Of(path) + " can't be read");
    read_ = *std::move(stored);
}
void FileDataService::Save()
{
    // Drops the waiting write, which this one makes needless.
    waiting.Stop();
    DataFolder().Write(path, WriteJson(read_));
}
void FileDataService::Clear()
{
    DataFolder().Delete(path);
    read_.clear();
    Changed();
}
void FileDataService::Quitting()
{
    // Otherwise changes of the last half second would be lost.
    if (waiting.IsRunning())
        Save();
}

const std::string* FileDataService::Find(const std::string& key)
{
    auto found = read_.find(key);
    return found == read_.end() ? nullptr : &found->second;
}
void FileDataService::Set(const std::string& key, std::string value)
{
    read_[key] = std::move(value);
    Changed();
}
void FileDataService::Delete(const std::string& key)
{
    if (read_.erase(key))
        Changed();
}
void FileDataService::Changed()
{
    // Each change restarts the wait: changes at 0 and 0.3 seconds give one write at 0.8.
    waiting.Stop();
    waiting = After(saveInterval, this, &FileDataService::Save);
}

}
