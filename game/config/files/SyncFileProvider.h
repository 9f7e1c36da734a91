#pragma once
#include "game/config/files/Uid.h"
#include <optional>

namespace config {

// Reads and writes the files that are stored on the device. A uid that leads out of the data folder has no file.
class SyncFileProvider
{
public:
    bool Exists(const Uid& uid) const;
    // Nothing when there is no such file, or it can't be read.
    std::optional<std::string> Load(const Uid& uid) const;
    // False when that fails, which is logged.
    bool Save(const Uid& uid, std::string_view bytes) const;
    void Delete(const Uid& uid) const;
    // Creates the folder for the uid's file.
    void CreateDirectory(const Uid& uid) const;
    // Deletes the folder that the uid names.
    void DeleteDirectory(const Uid& uid) const;
};

}
