#include "game/save/SaveFile.h"
#include "engine/storage/Files.h"
#include <filesystem>

namespace save {

namespace fs = std::filesystem;

namespace {
std::string JournalOf(const std::string& path) { return path + "-journal"; }
}

std::string SavePath() { return DataFolder().Of("data.buf"); }

void CopyTemplate(const std::string& path)
{
    std::string bytes;
    try { bytes = ReadResource("data.buf"); }
    catch (const FileError& error)
    {
        if (error.Fault() != FileFault::Missing)
            throw;
        throw FileError(FileFault::Missing, "Not found default database!");
    }
    fs::remove(JournalOf(path)); // of a save that was being deleted when the game ended
    FileWriter file(path);
    file.Append(bytes);
    file.Commit();
}

// The save always goes first: without its journal it may be half a frame.
void DeleteSave(const std::string& path)
{
    fs::remove(path);
    fs::remove(JournalOf(path));
}
std::string PutSaveAside(const std::string& path)
{
    std::string aside;
    for (int i = 1; fs::exists(aside = path + ".broken" + std::to_string(i)); i++) {}
    fs::rename(path, aside);
    if (fs::exists(JournalOf(path)))
        fs::rename(JournalOf(path), JournalOf(aside));
    return aside;
}
void ReplaceSave(const std::string& path, const std::string& with)
{
    fs::remove(JournalOf(path)); // empty: the save was closed
    fs::rename(with, path);
}

}
