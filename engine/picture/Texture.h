#pragma once
#include "engine/base/Color.h"
#include "engine/picture/Resource.h"
#include <memory>
#include <string>
#include <vector>

namespace engine {

// A picture for the graphics card, whose texels can be read and written. Texel (0, 0) has the texture coordinates (0, 0).
class Texture : public Resource
{
public:
    Texture(int width, int height, Color fill = {0, 0, 0, 0});

    int Width() const { return width; }
    int Height() const { return height; }
    // Outside of the picture, gives the nearest texel.
    Color Get(int x, int y) const;
    // Does nothing outside of the picture. Call Changed() after the last change.
    void Set(int x, int y, Color color);

    // All texels row by row, each as bytes r, g, b, a. Call Changed() or ChangedRows() after a change.
    std::vector<uint32_t>& Texels() { return texels; }
    const std::vector<uint32_t>& Texels() const { return texels; }
    // Like Changed() when only the rows from `from` to `to` were written, so that less is sent to the graphics card.
    void ChangedRows(int from, int to);
    // For the Drawer: gives the rows that have changed since the version `known`, and forgets them.
    void TakeChangedRows(uint32_t known, int& from, int& to);

private:
    int width, height;
    std::vector<uint32_t> texels;
    int changedFrom = 0, changedTo = 0;
    uint32_t versionBefore = 0, versionAfter = 0;        // the versions before and after the noted changes
};

// The path of the texture of that name, from the folder "textures" of the content. Empty, with an error in the log, when there is none.
std::string TextureFile(const std::string& name);
// The texture of that name. It is kept for the next call. A null pointer, with an error in the log, when there is none.
std::shared_ptr<Texture> FindTexture(const std::string& name);
// Reads a PNG or JPEG file; texel (0, 0) is the upper left one. A null pointer, with an error in the log, when it can't be read.
std::shared_ptr<Texture> ReadTexture(const std::string& file);
// Writes a PNG file without the opacity. False, with an error in the log, when it can't be written.
bool WritePicture(const Texture& texture, const std::string& file);

}
