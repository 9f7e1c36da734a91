/*
 * Works out the colour and opacity of a thing from its two pictures and writes them as a PNG
 * inside an SVG. The constructor fills the texels; Write packs them in memory and embeds them as
 * Base64 text, so the drawing needs no second file. Both pictures must have the same size and
 * view.
 */
#include "art/map/Cutout.h"
#include <fstream>
#include <stb/stb_image_write.h>
#include <stdexcept>

using namespace engine;

Cutout::Cutout(const Texture& onBlack, const Texture& onWhite) : width(onBlack.Width()), height(onBlack.Height())
{
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            Color dark = onBlack.Get(x, y), bright = onWhite.Get(x, y);
            // Black adds nothing and white adds 1 - opacity. Green 0.3 on black and 0.7 on white
            // means opacity 0.6.
            float opacity = std::clamp(1 - (bright.g - dark.g), 0.0f, 1.0f);
            // Dividing takes the black out again: 0.3 / 0.6 = 0.5, stored as 128. Where nothing is
            // seen, it would divide by zero.
            auto byte = [&](float c) { return uint8_t(opacity > 0 ? std::clamp(c / opacity, 0.0f, 1.0f) * 255 + 0.5f : 0); };
            texels.insert(texels.end(), {byte(dark.r), byte(dark.g), byte(dark.b), uint8_t(opacity * 255 + 0.5f)});
        }
}

static std::string Base64(const std::string& bytes)
{
    constexpr const char* letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 3)
    {
        uint32_t three = 0;
        for (size_t k = 0; k < 3; k++) three = three << 8 | (i + k < bytes.size() ? uint8_t(bytes[i + k]) : 0u);
        // Bytes past the end are filled with zeros above and marked here: the single byte "M"
        // becomes "TQ==".
        for (size_t k = 0; k < 4; k++) text += i + k <= bytes.size() ? letters[three >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

void Cutout::Write(const std::string& file, int wide, int deep) const
{
    std::string png;
    auto add = [](void* to, void* data, int size) { static_cast<std::string*>(to)->append(static_cast<char*>(data), size_t(size)); };
    stbi_write_png_to_func(add, &png, width, height, 4, texels.data(), width * 4);
    std::ofstream out(file);
    out << "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" width=\"" << wide << "\" height=\"" << deep << "\" viewBox=\"0 0 " << wide << ' ' << deep
        << "\"><image width=\"" << wide << "\" height=\"" << deep << "\" xlink:href=\"data:image/png;base64," << Base64(png) << "\"/></svg>\n";
    // Flushing shows a failure to open or write the file while it can still be reported.
    if (!out.flush()) throw std::runtime_error(file + " can't be written");
}
