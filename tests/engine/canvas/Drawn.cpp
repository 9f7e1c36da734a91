/*
 * Draws the quads of a canvas into a texture on the processor, so tests can compare pixels. Drawn
 * splits each quad into two triangles, reads the atlas through Sample and blends the result over
 * what is there, in the order of the vertices. It takes the canvas as last prepared; KeepPicture
 * prepares it first.
 */
#include "tests/engine/canvas/Drawn.h"
#include <cstdlib>
#include <filesystem>
using namespace engine;

// Blends the four texels around a point, as bilinear filtering does. Texel centres lie at halves:
// u = 10.75 becomes 10.25, so column 10 weighs 0.75 and column 11 weighs 0.25.
static std::array<float, 4> Sample(const std::vector<uint32_t>& texels, float u, float v)
{
    const int rows = int(texels.size()) / Atlas::Side;
    u -= 0.5f, v -= 0.5f;
    float fx = std::floor(u), fy = std::floor(v), kx = u - fx, ky = v - fy;
    std::array<float, 4> sum{};
    for (int i = 0; i < 4; i++)
    {
        // Beyond the edge the outermost texel is repeated, which also keeps the index inside the
        // vector.
        int x = std::clamp(int(fx) + i % 2, 0, Atlas::Side - 1), y = std::clamp(int(fy) + i / 2, 0, rows - 1);
        float weight = (i % 2 ? kx : 1 - kx) * (i / 2 ? ky : 1 - ky);
        uint32_t texel = texels[size_t(y) * Atlas::Side + size_t(x)];
        for (int k = 0; k < 4; k++) sum[size_t(k)] += weight * float(texel >> (8 * k) & 255) / 255;
    }
    return sum;
}
std::shared_ptr<Texture> Drawn(Canvas& canvas, Color ground)
{
    int width = int(Canvas::Screen().x), height = int(Canvas::Screen().y);
    auto picture = std::make_shared<Texture>(width, height, ground);
    std::vector<uint32_t>& pixels = picture->Texels();
    const std::vector<QuadVertex>& all = canvas.Picture().vertices;
    const std::vector<uint32_t>& texels = canvas.Picture().atlas->Texels();
    const float rows = float(canvas.Picture().atlas->Height());
    for (size_t quad = 0; quad + 3 < all.size(); quad += 4)
        for (int half = 0; half < 2; half++)
        {
            // The halves are the corners 0, 1, 2 and 0, 2, 3, which share the diagonal from 0 to
            // 2.
            const QuadVertex &a = all[quad], &b = all[quad + (half ? 2 : 1)], &c = all[quad + (half ? 3 : 2)];
            auto side = [](const QuadVertex& p, const QuadVertex& q, float x, float y) { return (q.x - p.x) * (y - p.y) - (q.y - p.y) * (x - p.x); };
            float area = side(a, b, c.x, c.y);
            // A triangle without area covers nothing, and the weights below divide by it.
            if (std::abs(area) < 1e-6f) continue;
            int left = std::max(0, int(std::floor(std::min({a.x, b.x, c.x})))), right = std::min(width, int(std::ceil(std::max({a.x, b.x, c.x}))));
            int top = std::max(0, int(std::floor(std::min({a.y, b.y, c.y})))), bottom = std::min(height, int(std::ceil(std::max({a.y, b.y, c.y}))));
            for (int y = top; y < bottom; y++)
                for (int x = left; x < right; x++)
                {
                    float px = float(x) + 0.5f, py = float(y) + 0.5f;
                    // Dividing by the signed area makes the weights positive inside for either
                    // winding. The diagonal is wb = 0 in the first half and wc = 0 in the second,
                    // hence the different limits below: a pixel on it must not be blended twice.
                    float wa = side(b, c, px, py) / area, wb = side(c, a, px, py) / area, wc = 1 - wa - wb;
                    // The line between both halves belongs to the first.
                    if (wa < 0 || wb < (half ? 0 : -1e-5f) || wc < (half ? 1e-5f : 0)) continue;
                    // u counts 32nds of a texel, v 65536ths of the atlas height: u = 320 is column
                    // 10, and v = 32768 is half way down.
                    std::array<float, 4> texel = Sample(texels, (wa * a.u + wb * b.u + wc * c.u) / 32, (wa * a.v + wb * b.v + wc * c.v) * rows / 65536);
                    uint32_t& pixel = pixels[size_t(y) * size_t(width) + size_t(x)];
                    float alpha = texel[3] * float(a.color >> 24) / 255;
                    uint32_t out = 0;
                    for (int k = 0; k < 4; k++)
                    {
                        // Colours are already multiplied by their alpha, so only the ground is
                        // weakened. A texel of 0.5 throughout with a white colour over 200 gives
                        // 127.5 + 100, rounded to 228.
                        float value = texel[size_t(k)] * float(a.color >> (8 * k) & 255) + float(pixel >> (8 * k) & 255) * (1 - alpha);
                        // Without the limit a sum above 255 would spill into the next channel.
                        out |= uint32_t(std::min(255.f, value + 0.5f)) << (8 * k);
                    }
                    pixel = out;
                }
        }
    return picture;
}
void KeepPicture(Canvas& canvas, const std::string& name, Color ground)
{
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    canvas.Prepare();
    std::filesystem::create_directories(folder);
    WritePicture(*Drawn(canvas, ground), std::string(folder) + "/" + name + ".png");
}
