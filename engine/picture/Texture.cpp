/*
 * Holds pictures as packed texels, and reads, finds and writes them as files. Changes are noted as
 * one range of rows together with the versions around them, so that the Drawer can send just these
 * rows if its copy has the version before them.
 */
#include "engine/picture/Texture.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include <filesystem>
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STB_IMAGE_WRITE_IMPLEMENTATION
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

// At least one texel, so that Get has something to clamp to.
Texture::Texture(int width, int height, Color fill)
    : width(std::max(width, 1)), height(std::max(height, 1)), texels(size_t(this->width) * size_t(this->height), Packed(fill))
{
}

Color Texture::Get(int x, int y) const
{
    uint32_t t = texels[size_t(std::clamp(y, 0, height - 1)) * size_t(width) + size_t(std::clamp(x, 0, width - 1))];
    return {float(t & 255) / 255, float(t >> 8 & 255) / 255, float(t >> 16 & 255) / 255, float(t >> 24) / 255};
}

void Texture::Set(int x, int y, Color color)
{
    if (x >= 0 && y >= 0 && x < width && y < height) texels[size_t(y) * size_t(width) + size_t(x)] = Packed(color);
}

void Texture::ChangedRows(int from, int to)
{
    // The noted range grows while ChangedRows alone changes the version: rows 2 to 4, then 8 to 9,
    // become 2 to 9. After another change or a take, a new range begins.
    if (versionAfter != Version() || changedFrom >= changedTo)
    {
        versionBefore = Version();
        changedFrom = from;
        changedTo = to;
    }
    else
    {
        changedFrom = std::min(changedFrom, from);
        changedTo = std::max(changedTo, to);
    }
    Changed();
    versionAfter = Version();
}

void Texture::TakeChangedRows(uint32_t known, int& from, int& to)
{
    // The range is enough for a copy that has exactly the version before it. Otherwise all rows
    // are given.
    bool partly = versionAfter == Version() && versionBefore == known && changedFrom < changedTo;
    from = partly ? std::clamp(changedFrom, 0, height) : 0;
    to = partly ? std::clamp(changedTo, from, height) : height;
    changedFrom = changedTo = 0;
}

std::string TextureFile(const std::string& name)
{
    for (const std::string& folder : ContentFolders())
        for (const char* ending : {".png", ".jpg"})
            if (std::string file = folder + "/textures/" + name + ending; std::filesystem::exists(file)) return file;
    LogError("there is no texture \"" + name + "\"");
    return "";
}

std::shared_ptr<Texture> FindTexture(const std::string& name)
{
    static std::map<std::string, std::shared_ptr<Texture>> known;
    // The name is entered before the search, so a missing texture stays known as a null pointer
    // and isn't searched for or logged again.
    auto [at, isNew] = known.try_emplace(name);
    if (!isNew) return at->second;
    std::string file = TextureFile(name);
    return at->second = file.empty() ? nullptr : ReadTexture(file);
}

std::shared_ptr<Texture> ReadTexture(const std::string& file)
{
    int width = 0, height = 0;
    // Asking for 4 channels makes stb fill in a missing opacity, so the data fits the texels byte
    // for byte.
    uint8_t* data = stbi_load(file.c_str(), &width, &height, nullptr, 4);
    if (!data)
    {
        LogError("no picture can be read from " + file + ": " + stbi_failure_reason());
        return nullptr;
    }
    auto texture = std::make_shared<Texture>(width, height);
    std::memcpy(texture->Texels().data(), data, texture->Texels().size() * 4);
    stbi_image_free(data);
    return texture;
}

bool WritePicture(const Texture& texture, const std::string& file)
{
    std::vector<uint8_t> rgb;
    rgb.reserve(texture.Texels().size() * 3);
    for (uint32_t t : texture.Texels()) rgb.insert(rgb.end(), {uint8_t(t), uint8_t(t >> 8), uint8_t(t >> 16)});
    bool written = stbi_write_png(file.c_str(), texture.Width(), texture.Height(), 3, rgb.data(), texture.Width() * 3) != 0;
    if (!written) LogError("no picture can be written to " + file);
    return written;
}

}
