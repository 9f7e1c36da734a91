/*
 * Decodes Ogg Vorbis files into 16-bit samples in memory, and finds the numbered variations of a
 * sound. ReadSound gives either a whole sound or an exception, so a caller gets no half-read data.
 * SoundCopies keeps its lists in a static map, whose entries stay in place as it grows, so
 * references to them remain good.
 */
#include "engine/sound/SoundFile.h"
#include "engine/storage/Files.h"
#include <vorbis/vorbisfile.h>

namespace engine {

SoundData ReadSound(const std::string& file)
{
    OggVorbis_File vorbis;
    if (ov_fopen(file.c_str(), &vorbis) != 0) throw std::runtime_error(file + " is no sound");
    struct Closer { OggVorbis_File& file; ~Closer() { ov_clear(&file); } } closer{vorbis};

    SoundData data;
    const vorbis_info* info = ov_info(&vorbis, -1);
    data.rate = int(info->rate);
    data.channels = info->channels;
    if (data.channels > 2) throw std::runtime_error(file + " has more than two channels");
    data.loops = vorbis_comment_query(ov_comment(&vorbis, -1), "LOOP", 0) != nullptr;
    int16_t piece[8192];
    for (int part = 0;;)                                 // until nothing more comes, since a damaged file can claim any length
    {
        // Asks for little-endian, signed samples of 2 bytes. The result counts bytes: 4096 of them
        // are 2048 samples, which is 1024 for each of two channels.
        const long got = ov_read(&vorbis, reinterpret_cast<char*>(piece), sizeof piece, 0, 2, 1, &part);
        if (got < 0) throw std::runtime_error(file + " is broken");
        if (got == 0) return data;
        data.samples.insert(data.samples.end(), piece, piece + got / long(sizeof *piece));
    }
}

const std::vector<std::string>& SoundCopies(const std::string& name)
{
    static std::unordered_map<std::string, std::vector<std::string>> known;
    // An empty list is remembered too, so files that weren't found are not looked for again.
    auto [found, fresh] = known.try_emplace(name);
    if (fresh)
        for (int copy = 1;; copy++)
        {
            // For "door" it tries sounds/door-1.ogg, then sounds/door-2.ogg and so on. The first
            // gap ends the search: without number 3, number 4 is not found.
            std::string file = FindShippedFile("sounds/" + name + "-" + std::to_string(copy) + ".ogg");
            if (file.empty()) break;
            found->second.push_back(file);
        }
    return found->second;
}

}
