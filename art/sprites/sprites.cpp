// Draws SVG files in several sizes and packs them into one file: sprites OUT LINES (PREFIX FOLDER SIZES)…
// SIZES are the heights on a canvas of 720 lines, or "own" for the file's own size. One-colour signs become white, to be tinted.
#include "engine/canvas/drawing/Packed.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <regex>
#include <sstream>
#include <stdexcept>
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop
namespace fs = std::filesystem;

// Width and height are in the file's own units; they give the viewBox and the proportions.
struct Drawing { std::string name, text; float width, height; };
struct Sprite { std::string name; int width, height; std::string packed; };

// The search goes on behind the inserted text. Otherwise a replacement that contains what it
// replaces, such as id=" by id="0-, would be found again without end.
static void Replace(std::string& text, const std::string& from, const std::string& to)
{
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
}
// Reads a number from an svg tag. The blank before the name keeps stroke-width from passing for
// width, and a unit is dropped: "24px" gives 24.
static float Attribute(const std::string& text, const char* name)
{
    std::smatch found;
    if (!std::regex_search(text, found, std::regex(std::string("<svg[^>]*\\s") + name + "=\"([0-9.]+)"))) throw std::runtime_error(std::string("no ") + name);
    return std::stof(found[1]);
}
static std::vector<Drawing> ReadFolder(const std::string& prefix, const std::string& folder)
{
    std::vector<fs::path> files;
    // A missing folder gives no drawings, and main then starts no sheet for it.
    if (fs::exists(folder))
        for (auto& entry : fs::directory_iterator(folder))
            if (entry.path().extension() == ".svg") files.push_back(entry.path());
    // A folder is listed in no fixed order; sorting keeps the sprites and the numbers before the
    // ids the same at each run.
    std::sort(files.begin(), files.end());
    std::vector<Drawing> all;
    for (const fs::path& file : files)
        try
        {
            std::stringstream read;
            read << std::ifstream(file).rdbuf();
            std::string text = read.str();
            if (text.find("<style") != text.npos) throw std::runtime_error("styles would reach into the other pictures: use attributes");
            // Drops an XML declaration, which may not stand inside another document. If there is
            // no svg tag, the whole text goes and Attribute throws.
            text.erase(0, text.find("<svg"));
            // Several files become one document, so their ids must differ.
            std::string own = std::to_string(all.size()) + "-";
            // In the third drawing id="a" becomes id="2-a" and url(#a) becomes url(#2-a), so uses
            // still find their definitions. The number is unique within a folder, which is enough
            // because a sheet holds the drawings of one folder.
            for (const char* name : {"id=\"", "url(#", "href=\"#"}) Replace(text, name, name + own);
            Replace(text, "color=\"#F1EDE4\"", "color=\"#FFFFFF\"");
            all.push_back({prefix + file.stem().string(), text, Attribute(text, "width"), Attribute(text, "height")});
        }
        catch (const std::exception& error) { throw std::runtime_error(file.string() + ": " + error.what()); }
    return all;
}

// All drawings of one size at one go: starting the program for each would take most of the time.
static std::vector<Sprite> DrawSheet(const std::vector<Drawing>& drawings, float height, float scale, const std::string& file)
{
    std::vector<Sprite> sprites;
    std::vector<int> left, top;
    std::stringstream sheet;
    // The drawings fill rows from left to right: x and y are the next free place, row is the
    // height of the tallest drawing in this row, and wide the width of the widest row so far.
    int x = 0, y = 0, row = 0, wide = 0;
    for (const Drawing& d : drawings)
    {
        float tall = height > 0 ? height : d.height;
        // For 1080 lines the scale is 1.5, so at height 24 a drawing of 48 × 32 gets 54 × 36
        // pixels.
        int h = int(std::lround(tall * scale)), w = int(std::lround(tall * d.width / d.height * scale));
        if (x + w > 4000) x = 0, y += row, row = 0;
        // Both sides were rounded separately, so the drawing is stretched a little to fill its
        // whole pixels exactly.
        sheet << "<svg x=\"" << x << "\" y=\"" << y << "\" width=\"" << w << "\" height=\"" << h << "\" viewBox=\"0 0 " << d.width << ' ' << d.height
              << "\" preserveAspectRatio=\"none\">" << d.text << "</svg>\n";
        sprites.push_back({d.name, w, h, {}});
        left.push_back(x), top.push_back(y);
        x += w, row = std::max(row, h), wide = std::max(wide, x);
    }
    // The unnamed stream closes at the end of this statement, so the file is complete before the
    // converter reads it.
    std::ofstream(file + ".svg") << "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" << wide << "\" height=\"" << y + row << "\">" << sheet.str() << "</svg>";
    // The file name is made from the output's, which the build chose.
    if (std::system(("rsvg-convert --unlimited '" + file + ".svg' -o '" + file + ".png'").c_str())) throw std::runtime_error("rsvg-convert failed");
    int w, h, channels;
    stbi_uc* data = stbi_load((file + ".png").c_str(), &w, &h, &channels, 4);
    // The positions noted above only fit a picture of exactly this size; with another, the loop
    // would read wrong pixels or leave the data.
    if (!data || w != wide || h != y + row) throw std::runtime_error("rsvg-convert gave no picture of the expected size");
    for (size_t i = 0; i < sprites.size(); i++)
    {
        std::vector<uint32_t> texels;
        for (int ty = 0; ty < sprites[i].height; ty++)
            for (int tx = 0; tx < sprites[i].width; tx++)
            {
                const stbi_uc* t = data + (size_t(top[i] + ty) * size_t(w) + size_t(left[i] + tx)) * 4;
                // Multiplies a colour by its alpha and rounds: 200 at alpha 128 gives 100, and at
                // alpha 255 it stays 200.
                auto times = [t](int k) { return uint32_t((t[k] * t[3] + 127) / 255); };
                texels.push_back(times(0) | times(1) << 8 | times(2) << 16 | uint32_t(t[3]) << 24);
            }
        sprites[i].packed = engine::PackTexels(texels);
    }
    stbi_image_free(data);
    fs::remove(file + ".svg");
    fs::remove(file + ".png");
    return sprites;
}

int main(int argc, char** argv)
try
{
    if (argc < 6) throw std::runtime_error("sprites OUT LINES (PREFIX FOLDER SIZES)…");
    std::string out = argv[1];
    float scale = std::stof(argv[2]) / 720;
    std::vector<std::future<std::vector<Sprite>>> sheets;
    for (int i = 3; i + 2 < argc; i += 3)
    {
        std::vector<Drawing> drawings = ReadFolder(argv[i], argv[i + 1]);
        std::stringstream sizes(argv[i + 2]);
        // Each size is drawn in a thread of its own, with its own copy of the drawings. The number
        // of the sheet in the file name keeps their temporary files apart. The size "own" goes on
        // as 0, for which DrawSheet takes the drawing's height.
        for (std::string size; !drawings.empty() && std::getline(sizes, size, ',');)
            sheets.push_back(std::async(std::launch::async, DrawSheet, drawings, size == "own" ? 0.f : std::stof(size), scale, out + "-" + std::to_string(sheets.size())));
    }
    std::ofstream file(out, std::ios::binary);
    int count = 0;
    // Taken in the order of starting, not of finishing, so the output does not depend on the
    // threads. An error in a sheet is thrown again here by get.
    for (auto& sheet : sheets)
        for (const Sprite& s : sheet.get())
        {
            // The number of bytes comes first because the packed data may contain line breaks
            // itself; the next name follows directly after it.
            file << s.name << ' ' << s.width << ' ' << s.height << ' ' << s.packed.size() << '\n' << s.packed;
            count++;
        }
    if (!file.flush()) throw std::runtime_error("can't write " + out);
    std::cout << count << " sprites, " << file.tellp() / 1024 << " kB\n";
}
catch (const std::exception& error)
{
    // The locals are gone by now, so the output is closed and the sheets still running have ended.
    // Removing the output keeps half a file from passing for a finished one.
    if (argc > 1) fs::remove(argv[1]);
    std::cerr << "sprites: " << error.what() << '\n';
    return 1;
}
