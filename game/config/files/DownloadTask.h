#pragma once
#include "engine/picture/Texture.h"
#include "engine/sound/SoundFile.h"
#include "game/config/files/Uid.h"

namespace config {

enum class HandlerTypes { Bytes, Text, AudioClip, Texture, File };

// A file that somebody wants from the web. Each handler may be none; they are called on the main thread.
struct DownloadTask
{
    Uid uid;
    DownloadSources Source = DownloadSources::RemoteWWW;
    HandlerTypes Type = HandlerTypes::Bytes;
    bool NeedSave = false;                                  // stores the bytes on the device
    int Priority = 0;                                       // larger ones come first
    int Timeout = 60;                                       // seconds
    Handler<const Uid&, float> OnProgress;                  // 0…1
    Handler<const Uid&, const std::string&> OnError;        // with the reason
    Handler<const Uid&, const std::string&> OnDownload;     // with the bytes or the text
    Handler<const Uid&, const SoundData&> OnAudioClip;
    Handler<const Uid&, const std::shared_ptr<Texture>&> OnTexture;
    Handler<const Uid&> OnCache;                            // the file is on the device now

    bool Equals(const DownloadTask& other) const
    {
        return uid == other.uid && Source == other.Source && Priority == other.Priority && Timeout == other.Timeout;
    }
};

}
