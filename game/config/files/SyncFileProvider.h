#pragma once
#include "game/config/files/Uid.h"
#include <optional>

namespace config {

// The files that are kept on the device, read and written at once. Uids that lead out of the data folder name no file.
class SyncFileProvider
{
public:
    bool Exists(const Uid& uid) const;
    // Nothing when there is none, or it can't be read.
    std::optional<std::string> Load(const Uid& uid) const;
    // A failure is logged; false then.
    bool Save(const Uid& uid, std::string_view bytes) const;
    void Delete(const Uid& uid) const;
    // The one that the file of the uid stands in.
    void CreateDirectory(const Uid& uid) const;
    // The uid names the folder itself.
    void DeleteDirectory(const Uid& uid) const;
};

}
