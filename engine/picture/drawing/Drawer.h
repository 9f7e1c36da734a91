#pragma once
#include "engine/picture/Quads.h"
#include "engine/picture/Shot.h"

namespace engine {

// Draws pictures with OpenGL ES 3.0. It needs a current context whenever it is used. After a lost context, a new Drawer draws the same again, since
// it keeps nothing but copies.
class Drawer
{
public:
    explicit Drawer(int shadowSize);
    ~Drawer();
    Drawer(const Drawer&) = delete;
    Drawer& operator=(const Drawer&) = delete;

    // Draws the world into a frame buffer of that size; 0 is the window.
    void Draw(const Shot& shot, const Scenery& scenery, unsigned target, int width, int height, Color background, bool upsideDown = false);
    // Draws the interface over what is there.
    void Draw(const std::vector<Quads*>& layers, int width, int height);
    // Fills a frame buffer with a texture.
    void Draw(unsigned texture, unsigned target, int width, int height);
    // The OpenGL name of a texture, after sending it to the card if it has changed. With `mayBeShort`, empty rows at its end can be missing there.
    unsigned TextureOf(const Texture& texture, bool mayBeShort = false);
    // Sends a few of the meshes that the card doesn't have yet. Called while the world is hidden, since sending all at once would stop the game for a moment.
    void SendSome(const Scenery& scenery);
    int ShadowSize() const { return shadowSize; }
    void SetShadowSize(int value) { shadowSize = value; }
    // Makes the shader programs that later pictures may need, at most so many in one call.
    void MakePrograms(int most = std::numeric_limits<int>::max());

    // Number of draw calls and triangles since Begin.
    struct Counts { int calls = 0, triangles = 0; };
    void Begin();
    const Counts& Counted() const { return counts; }

private:
    struct Copy { uint32_t version = 0, birth = 0; };
    struct MeshCopy : Copy { unsigned array = 0, vertices = 0, indices = 0, indexType = 0; std::vector<std::pair<size_t, int>> parts; };     // parts: start and number of indices; the last two are the shadow and the far form
    struct TextureCopy : Copy { unsigned name = 0; int rows = 0; };
    struct Layer { const Quads* quads; unsigned buffer; size_t size; };
    enum { Still, Skinned, WaterSurface, Yielding, SkinnedYielding, Dissolving, StillShadow, SkinnedShadow, Flat, Piece, ProgramCount };

    int shadowSize, shadowSide = 0;      // the wanted size of the shadow map, and its present one
    unsigned programs[ProgramCount] = {};
    int sizeUniform = -1, heightUniform = -1, litUniform = -1, comingUniform = -1;
    unsigned shared = 0, instances = 0, flats = 0, corners = 0, flatArray = 0, shadowMap = 0, shadowTarget = 0, bones = 0;
    int boneRows = 0;
    std::vector<MeshCopy> meshes;        // by slot
    std::vector<TextureCopy> textures;   // by slot
    std::vector<Layer> layers;
    std::vector<uint32_t> versions;
    std::vector<float> boneRowsToSend;
    Counts counts;

    void Use(int kind);                  // selects a program, and makes it first if necessary
    void MakeShadowMap(int side);
    const MeshCopy& CopyOf(const Mesh& mesh);
    void Send(const Mesh& mesh, MeshCopy& copy);
    void Free(MeshCopy& copy);
    void SendShared(const Shot& shot, const Scenery& scenery, int width, int height, bool upsideDown);
    void SendBones(const Scenery& scenery);
    static int ProgramOf(const Shot::Run& run, const Scenery::Batch& batch);
    void DrawRuns(const std::vector<Shot::Run>& runs, const Scenery& scenery, bool shadow);
    void DrawRun(const Shot::Run& run, const Scenery::Batch& batch, bool shadow);
    void DrawFlats(const Flats& flats);
    void DrawQuads(size_t stride, size_t first, size_t count);
};

}
