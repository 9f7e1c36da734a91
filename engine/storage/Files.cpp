/*
 * Turns names inside a folder into paths, and reads, writes and deletes what is there with
 * blocking system calls. Failed calls go to Fail, which sorts the error number into a FileFault.
 * Folder::Write uses FileWriter, which fills a file beside the target and then renames it over the
 * target. The data folder and the content folders are shared by the whole process without a lock,
 * so they must not be set while another thread uses them.
 */
#include "engine/storage/Files.h"
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace {
// The default argument takes errno at the moment of the call, so nothing that may change errno can
// come between the failure and this call.
[[noreturn]] void Fail(const std::string& path, int error = errno)
{
    FileFault fault = error == ENOENT || error == ENOTDIR ? FileFault::Missing
        : error == EACCES || error == EPERM || error == EROFS ? FileFault::Denied : FileFault::Broken;
    throw FileError(fault, path + ": " + std::strerror(error));
}

std::string ReadWhole(const std::string& path)
{
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) Fail(path);
    struct stat facts{};
    fstat(file, &facts);
    // The size found here is the limit, so bytes appended later aren't read. If it is 10, but the
    // reads give 6 and then 0 because the file was cut meanwhile, the result has 6 bytes.
    std::string bytes(size_t(facts.st_size), '\0');
    size_t size = 0;
    ssize_t got = 0;
    while (size < bytes.size() && (got = read(file, bytes.data() + size, bytes.size() - size)) > 0) size += size_t(got);
    int error = errno;
    close(file);
    if (got < 0) Fail(path, error);
    bytes.resize(size);
    return bytes;
}

bool IsFile(const std::string& path)
{
    struct stat facts{};
    return stat(path.c_str(), &facts) == 0 && S_ISREG(facts.st_mode);
}
}

std::string Folder::Of(std::string_view name) const
{
    bool leaves = name.empty() || name[0] == '/' || name.find('\0') != name.npos;
    // Looks at the text alone, so the name needn't exist. "a/../b" is refused for its middle part,
    // while "a..b" is a single part and passes.
    for (size_t start = 0; start <= name.size();)
    {
        size_t end = std::min(name.find('/', start), name.size());
        leaves |= name.substr(start, end - start) == "..";
        start = end + 1;
    }
    if (leaves) throw FileError(FileFault::Denied, "\"" + std::string(name) + "\" names nothing inside " + path);
    return path + "/" + std::string(name);
}
bool Folder::Has(std::string_view name) const { return IsFile(Of(name)); }
std::string Folder::Read(std::string_view name) const { return ReadWhole(Of(name)); }
void Folder::Write(std::string_view name, std::string_view bytes) const
{
    FileWriter writer(Of(name));
    writer.Append(bytes);
    writer.Commit();
}
void Folder::Delete(std::string_view name) const
{
    std::string file = Of(name);
    if (unlink(file.c_str()) != 0 && errno != ENOENT && errno != ENOTDIR) Fail(file);
}
bool Folder::DeleteFolder(std::string_view name) const
{
    std::string folder = Of(name);
    // Names such as "." mean this folder itself.
    std::error_code error;
    if (std::filesystem::equivalent(folder, path, error)) throw FileError(FileFault::Denied, path + " itself is not deleted");
    if (!std::filesystem::is_directory(folder, error)) return false;
    std::filesystem::remove_all(folder, error);
    if (error) Fail(folder, error.value());
    return true;
}

namespace {
Folder data("build/data");
std::vector<std::string> contentFolders{"content", "build/made"};
}

const Folder& DataFolder() { return data; }
void SetDataFolder(std::string path) { data = Folder(std::move(path)); }
const std::vector<std::string>& ContentFolders() { return contentFolders; }
void SetContentFolders(std::vector<std::string> folders) { contentFolders = std::move(folders); }
std::string FindShippedFile(std::string_view name)
{
    for (const std::string& folder : contentFolders)
        if (std::string path = Folder(folder).Of(name); IsFile(path)) return path;
    return {};
}
std::string ReadShippedFile(std::string_view name)
{
    std::string path = FindShippedFile(name);
    if (path.empty()) throw FileError(FileFault::Missing, "there is no file \"" + std::string(name) + "\"");
    return ReadWhole(path);
}
std::string ReadResource(std::string_view name)
{
    // An earlier folder counts more than an ending: "Configs/Map.txt" in the first folder is found
    // before "Configs/Map.json" in the second.
    for (const std::string& folder : contentFolders)
        for (const char* ending : {"", ".json", ".txt"})
            if (std::string path = Folder(folder + "/resources").Of(name) + ending; IsFile(path)) return ReadWhole(path);
    throw FileError(FileFault::Missing, "there is no resource \"" + std::string(name) + "\"");
}

void MoveFile(const std::string& from, const std::string& to)
{
    if (rename(from.c_str(), to.c_str()) != 0) Fail(to);
    // The new name must be safe on the disk, too.
    int folder = open(std::filesystem::path(to).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0) fsync(folder), close(folder);
}

// The temporary file is in the folder of the target, because rename can't cross file systems. Two
// writers for one target would share it, so they must not overlap.
FileWriter::FileWriter(std::string target) : path(std::move(target)), beside(path + ".new")
{
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    if (error) Fail(path, error.value());
    file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) Fail(beside);
}
FileWriter::~FileWriter()
{
    if (file < 0) return;
    close(file);
    unlink(beside.c_str());
}
void FileWriter::Append(std::string_view bytes)
{
    while (!bytes.empty())
    {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) Fail(beside);
        // A write may take only a part: after 4 of 10 bytes, the other 6 follow. An interrupted
        // one counts as 0 and is repeated.
        bytes.remove_prefix(size_t(std::max<ssize_t>(written, 0)));
    }
}
void FileWriter::Commit()
{
    // The content must reach the disk before the rename, or a power cut could leave the new name
    // with incomplete data. The file is closed last, so that after a failure the destructor still
    // removes the temporary one.
    if (fsync(file) != 0) Fail(path);
    MoveFile(beside, path);
    close(std::exchange(file, -1));
}

}
