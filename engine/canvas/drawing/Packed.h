#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Compresses pictures with few colours by run lengths. Unpacking is nearly as fast as copying.
namespace engine {

inline std::string PackTexels(std::span<const uint32_t> texels)
{
    std::string packed;
    auto add = [&](size_t from, size_t count) { packed.append(reinterpret_cast<const char*>(&texels[from]), count * 4); };
    for (size_t i = 0; i < texels.size();)
    {
        size_t same = 1;
        while (same < 128 && i + same < texels.size() && texels[i + same] == texels[i]) same++;
        if (same > 1)
        {
            packed += char(127 + same - 1);      // 128…254: the next texel, repeated (this byte - 126) times
            add(i, 1);
            i += same;
            continue;
        }
        size_t count = 1;
        while (count < 128 && i + count < texels.size() && (i + count + 1 == texels.size() || texels[i + count] != texels[i + count + 1])) count++;
        packed += char(count - 1);               // 0…127: (this byte + 1) different texels follow
        add(i, count);
        i += count;
    }
    return packed;
}
// False when the bytes don't give exactly that many texels.
inline bool UnpackTexels(std::string_view packed, std::span<uint32_t> to)
{
    size_t at = 0, done = 0;
    while (at < packed.size())
    {
        auto control = uint8_t(packed[at++]);
        size_t count = control < 128 ? control + 1 : control - 126, bytes = control < 128 ? count * 4 : 4;
        if (done + count > to.size() || at + bytes > packed.size()) return false;
        if (control < 128) packed.copy(reinterpret_cast<char*>(&to[done]), bytes, at);
        else
        {
            uint32_t texel;
            packed.copy(reinterpret_cast<char*>(&texel), 4, at);
            std::fill_n(&to[done], count, texel);
        }
        at += bytes;
        done += count;
    }
    return done == to.size();
}

}
