#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Reads and writes files. There are two kinds: those that the game keeps on the device, and those that belong to the program.
namespace engine {

enum class FileFault
{
    Missing, // there is no such file or folder
    Denied,  // there is no permission, or the name leads out of its folder
    Broken,  // the disk is full or has failed
};

class FileError : public std::runtime_error
{
public:
    FileError(FileFault fault, const std::string& message) : std::runtime_error(message), fault(fault) {}
    FileFault Fault() const { return fault; }

private:
    FileFault fault;
};

// A folder whose files have paths such as "configs/map.json". Paths that lead out of it throw FileError, as all failures do.
class Folder
{
public:
    explicit Folder(std::string path) : path(std::move(path)) {}

    const std::string& Path() const { return path; }
    // The full path of a file or folder in it.
    std::string Of(std::string_view name) const;
    bool Has(std::string_view name) const;
    std::string Read(std::string_view name) const;
    // Writes the whole file or leaves the old one as it was, even when the game is killed meanwhile. Makes missing folders.
    void Write(std::string_view name, std::string_view bytes) const;
    // Does nothing when there is no such file.
    void Delete(std::string_view name) const;
    // Deletes a folder with everything in it. False when there is no such folder.
    bool DeleteFolder(std::string_view name) const;

private:
    std::string path;
};

// The folder for everything that the game saves.
const Folder& DataFolder();
void SetDataFolder(std::string path);

// The folders with the files of the program. They are searched in this order.
const std::vector<std::string>& ContentFolders();
void SetContentFolders(std::vector<std::string> folders);
// The full path of a file of the program, such as "sounds/hit-wood-1.ogg"; empty when there is none.
std::string FindShippedFile(std::string_view name);
std::string ReadShippedFile(std::string_view name);
// Reads a file from the folder "resources" of the program. The endings .json and .txt can be left out: "Configs/Map" finds Configs/Map.json.
std::string ReadResource(std::string_view name);

// Renames a file, and replaces a file that already has the new name. When this returns, the change is safe on the disk.
void MoveFile(const std::string& from, const std::string& to);

// Writes a file in several parts. They go to a temporary file, which replaces the old one in Commit. Without Commit, the old one stays as it was.
class FileWriter
{
public:
    // Makes missing folders.
    explicit FileWriter(std::string path);
    ~FileWriter();
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    void Append(std::string_view bytes);
    void Commit();

private:
    std::string path, beside;
    int file;
};

}
