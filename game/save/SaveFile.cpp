#include "game/save/SaveFile.h"
#include "engine/frame/Task.h"
#include "engine/storage/Files.h"
#include <filesystem>

namespace save {

namespace fs = std::filesystem;

namespace {
std::string JournalOf(const std::string& path) { return path + "-journal"; }
std::string CopyOf(const std::string& path) { return path + ".last"; }
}

std::string SavePath() { return DataFolder().Of("data.buf"); }

void MakeSave(const std::string& path)
{
    if (HasCopy(path))
    {
        fs::remove(JournalOf(path)); // of a save that was being deleted when the game ended
        return MoveFile(CopyOf(path), path);
    }
    std::string bytes;
    try { bytes = ReadResource("data.buf"); }
    catch (const FileError& error)
    {
        if (error.Fault() != FileFault::Missing)
            throw;
        throw FileError(FileFault::Missing, "Not found default database!");
    }
    WriteSave(path, bytes);
}
void WriteSave(const std::string& path, std::string_view bytes)
{
    FileWriter file(path);
    file.Append(bytes);
    file.Sync();                                         // until here the former save may need its journal
    fs::remove(JournalOf(path));
    file.Commit();
}

static std::optional<Task<bool>> copying;
void CopySave(const std::string& path, std::string bytes)
{
    FinishCopy();
    copying.emplace([path = CopyOf(path), bytes = std::move(bytes)] {
        try
        {
            FileWriter file(path);
            file.Append(bytes);
            file.Commit();
            return true;
        }
        catch (const std::runtime_error& error)
        {
            LogWarning(std::string("there is no new copy of the save: ") + error.what());
            return false;
        }
    });
}
bool FinishCopy() { return copying && copying->Wait(); }

bool HasCopy(const std::string& path) { return fs::exists(CopyOf(path)); }

// The copy goes first, or it would come back; the journal last: without it the save may be half a frame.
void DeleteSave(const std::string& path)
{
    for (const std::string& file : {CopyOf(path), path, JournalOf(path)})
        fs::remove(file);
}
std::string PutSaveAside(const std::string& path)
{
    std::string aside;
    for (int i = 1; fs::exists(aside = path + ".broken" + std::to_string(i)); i++) {}
    MoveFile(path, aside);
    if (fs::exists(JournalOf(path)))
        MoveFile(JournalOf(path), JournalOf(aside));
    return aside;
}

}
