#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Files of two kinds: what the game keeps on the device, and what it was shipped with.
namespace engine {

enum class FileFault
{
    Missing, // there is no such file or folder
    Denied,  // its rights say no, or its name leads out of its folder
    Broken,  // the disk is full or fails
};

class FileError : public std::runtime_error
{
public:
    FileError(FileFault fault, const std::string& message) : std::runtime_error(message), fault(fault) {}
    FileFault Fault() const { return fault; }

private:
    FileFault fault;
};

// A folder whose files are named by the way inside it: "configs/map.json". Names that lead out of it are refused.
class Folder
{
public:
    explicit Folder(std::string path) : path(std::move(path)) {}

    const std::string& Path() const { return path; }
    // The whole path of a file or folder inside.
    std::string Of(std::string_view name) const;
    bool Has(std::string_view name) const;
    std::string Read(std::string_view name) const;
    // Replaces the file whole or not at all, also when the game is killed meanwhile. Makes missing folders.
    void Write(std::string_view name, std::string_view bytes) const;
    // Nothing happens when there is none.
    void Delete(std::string_view name) const;
    // With all that is in it; false when there is none.
    bool DeleteFolder(std::string_view name) const;

private:
    std::string path;
};

// What the game keeps between its runs.
const Folder& DataFolder();
void SetDataFolder(std::string path);

// Where shipped files are looked for; the first folder that has one wins.
const std::vector<std::string>& ContentFolders();
void SetContentFolders(std::vector<std::string> folders);
// The whole path of a shipped file, such as "sounds/hit-wood-1.ogg"; empty when there is none.
std::string FindShippedFile(std::string_view name);
std::string ReadShippedFile(std::string_view name);
// A shipped text or picture that is asked for by name, such as "data.buf"; "Configs/Map" finds Configs/Map.json as well.
std::string ReadResource(std::string_view name);

// Gives a file the place and name of another one, or a new name, for good once this returns.
void MoveFile(const std::string& from, const std::string& to);

// A file that grows beside the one it is to replace. Without Commit that one stays as it was.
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
