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
    data.samples.resize(size_t(std::max<int64_t>(0, ov_pcm_total(&vorbis, -1))) * data.channels);
    size_t bytes = data.samples.size() * sizeof(int16_t), done = 0;
    while (done < bytes)
    {
        int piece = 0;
        long got = ov_read(&vorbis, reinterpret_cast<char*>(data.samples.data()) + done, int(std::min<size_t>(bytes - done, 65536)), 0, 2, 1, &piece);
        if (got <= 0) throw std::runtime_error(file + " is broken");
        done += size_t(got);
    }
    return data;
}

const std::vector<std::string>& SoundCopies(const std::string& name)
{
    static std::unordered_map<std::string, std::vector<std::string>> known;
    auto [found, fresh] = known.try_emplace(name);
    if (fresh)
        for (int copy = 1;; copy++)
        {
            std::string file = FindShippedFile("sounds/" + name + "-" + std::to_string(copy) + ".ogg");
            if (file.empty()) break;
            found->second.push_back(file);
        }
    return found->second;
}

}
