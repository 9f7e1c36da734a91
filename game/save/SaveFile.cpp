#include "game/save/SaveFile.h"
#include "engine/frame/Task.h"
#include "engine/storage/Files.h"
#include <filesystem>

namespace save {

namespace fs = std::filesystem;

namespace {
std::string JournalOf(const std::string& path) { return path + "-journal"; }
// The new save, while the former one and its journal are deleted. If the game is killed meanwhile, the next start continues with this file.
std::string NextOf(const std::string& path) { return path + ".next"; }
// A save that was loaded, until the copy of the former one is deleted.
std::string LoadedOf(const std::string& path) { return path + ".loaded"; }

void TakeNext(const std::string& path)
{
    fs::remove(JournalOf(path));                         // from here on the former save may lack half a frame: only the new one counts
    MoveFile(NextOf(path), path);
}
}

std::string SavePath() { return DataFolder().Of("data.buf"); }
std::string CopyOf(const std::string& path) { return path + ".last"; }

void MakeSave(const std::string& path)
{
    if (fs::exists(LoadedOf(path)))
    {
        fs::remove(CopyOf(path));                        // first: otherwise it could take the place of the loaded save
        MoveFile(LoadedOf(path), NextOf(path));
    }
    if (fs::exists(NextOf(path)))
        return TakeNext(path);
    if (fs::exists(path))
        return;
    if (HasCopy(path))
    {
        fs::remove(JournalOf(path)); // left by a save that was being deleted when the game ended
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
static void WriteWhole(const std::string& path, std::string_view bytes)
{
    FileWriter file(path);
    file.Append(bytes);
    file.Commit();
}
void WriteSave(const std::string& path, std::string_view bytes)
{
    WriteWhole(NextOf(path), bytes);
    TakeNext(path);
}
void LoadSave(const std::string& path, std::string_view bytes) { WriteWhole(LoadedOf(path), bytes); }

static std::optional<Task<bool>> copying;
void CopySave(const std::string& path, std::string bytes)
{
    FinishCopy();
    copying.emplace([path = CopyOf(path), bytes = std::move(bytes)] {
        try
        {
            WriteWhole(path, bytes);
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

// The files from which MakeSave would bring back the save go first, and the journal last.
void DeleteSave(const std::string& path)
{
    for (const std::string& file : {LoadedOf(path), NextOf(path), CopyOf(path), path, JournalOf(path)})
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
