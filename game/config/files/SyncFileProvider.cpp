/*
 * Maps each uid to a name inside the data folder and does the file work there. A FileError doesn't
 * reach the caller: questions and reads turn it into false or nothing without a word, while
 * changes log it through TryLogged.
 */
#include "game/config/files/SyncFileProvider.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include <filesystem>

namespace config {

namespace {
// Runs the action. False when it throws a FileError, which is logged.
template<class F> bool TryLogged(F action)
{
    // Other exceptions than FileError pass through to the caller.
    try { action(); }
    catch (const FileError& error)
    {
        LogError(error.what());
        return false;
    }
    return true;
}
}

bool SyncFileProvider::Exists(const Uid& uid) const
{
    try { return DataFolder().Has(UidResolver::GetLocal(uid)); }
    catch (const FileError&) { return false; }
}
std::optional<std::string> SyncFileProvider::Load(const Uid& uid) const
{
    try { return DataFolder().Read(UidResolver::GetLocal(uid)); }
    catch (const FileError&) { return std::nullopt; }
}
bool SyncFileProvider::Save(const Uid& uid, std::string_view bytes) const
{
    return TryLogged([&] { DataFolder().Write(UidResolver::GetLocal(uid), bytes); });
}
void SyncFileProvider::Delete(const Uid& uid) const
{
    TryLogged([&] { DataFolder().Delete(UidResolver::GetLocal(uid)); });
}
void SyncFileProvider::CreateDirectory(const Uid& uid) const
{
    TryLogged([&] {
        // Throws a FileError for a uid outside the data folder, which TryLogged catches. The
        // folder made is the parent: for the local name a/b it is a.
        std::string file = UidResolver::GetPath(uid, DownloadSources::LocalFile);
        std::error_code error;
        std::filesystem::create_directories(std::filesystem::path(file).parent_path(), error);
        if (error)
            LogError(Format("there is no folder for {0}: {1}", file, error.message()));
    });
}
void SyncFileProvider::DeleteDirectory(const Uid& uid) const
{
    TryLogged([&] {
        // Here the local name is itself the folder: for a/b it deletes b inside a, not a as
        // CreateDirectory would suggest.
        if (!DataFolder().DeleteFolder(UidResolver::GetLocal(uid)))
            LogInfo("[FileSaverManager] DeleteDirectory : Directory not fount (" + UidResolver::GetPath(uid, DownloadSources::LocalFile) + ")");
    });
}

}
