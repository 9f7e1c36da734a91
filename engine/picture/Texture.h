#pragma once
#include "engine/base/Color.h"
#include "engine/picture/Resource.h"
#include <memory>
#include <string>
#include <vector>

namespace engine {

// A picture out of texels that can be read and written one by one. Texture coordinates begin at texel (0, 0).
class Texture : public Resource
{
public:
    Texture(int width, int height, Color fill = {0, 0, 0, 0});

    int Width() const { return width; }
    int Height() const { return height; }
    // Places outside give the nearest texel.
    Color Get(int x, int y) const;
    // Nothing happens outside. Seen in the picture after Changed().
    void Set(int x, int y, Color color);

    // Four bytes r, g, b, a each, row by row. Whoever writes here calls Changed() or ChangedRows().
    std::vector<uint32_t>& Texels() { return texels; }
    const std::vector<uint32_t>& Texels() const { return texels; }
    // Only these rows were written to: less is sent to the graphics card.
    void ChangedRows(int from, int to);
    // The rows that changed since the version that the caller has; then they count as known.
    void TakeChangedRows(uint32_t known, int& from, int& to);

private:
    int width, height;
    std::vector<uint32_t> texels;
    int changedFrom = 0, changedTo = 0;
    uint32_t versionBefore = 0, versionAfter = 0;        // of the rows that are noted as changed
};

// Where the texture of that name lies in a content folder's "textures". Empty, with a line in the log, when there is none.
std::string TextureFile(const std::string& name);
// That texture; the same one each time. Empty, with a line in the log, when there is none.
std::shared_ptr<Texture> FindTexture(const std::string& name);
// Reads a PNG or JPEG file; the first texel is the upper left one. Empty, with a line in the log, when that is impossible.
std::shared_ptr<Texture> ReadTexture(const std::string& file);
// Writes a PNG without its opacity. False, with a line in the log, when that is impossible.
bool WritePicture(const Texture& texture, const std::string& file);

}
