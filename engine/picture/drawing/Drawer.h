#pragma once
#include "engine/picture/Quads.h"
#include "engine/picture/Shot.h"

namespace engine {

// Draws with OpenGL ES 3.0. It keeps nothing that can't be made again: after a lost context, a new one shows the same picture.
// A context must be current whenever it is used.
class Drawer
{
public:
    explicit Drawer(int shadowSize);
    ~Drawer();
    Drawer(const Drawer&) = delete;
    Drawer& operator=(const Drawer&) = delete;

    // The world, into a frame buffer (0 is the window) of that size.
    void Draw(const Shot& shot, const Scenery& scenery, unsigned target, int width, int height, Color background, bool upsideDown = false);
    // Flat pieces over what is there.
    void Draw(const std::vector<Quads*>& layers, int width, int height);
    // A texture stretched over everything.
    void Draw(unsigned texture, unsigned target, int width, int height);
    // The card's copy of a texture, up to date. Empty rows at its end may be missing when that is said to be fine.
    unsigned TextureOf(const Texture& texture, bool mayBeShort = false);
    // Gives the card a few of the models that it doesn't have yet, while nobody sees the world: all at once they would stop the game.
    void SendSome(const Scenery& scenery);
    int ShadowSize() const { return shadowSize; }
    void SetShadowSize(int value) { shadowSize = value; }
    // What later pictures may need, at most so much of it at once; to be called once one is seen.
    void MakePrograms(int most = std::numeric_limits<int>::max());

    // Since Begin: how much was asked of the graphics library.
    struct Counts { int calls = 0, triangles = 0; };
    void Begin();
    const Counts& Counted() const { return counts; }

private:
    struct Copy { uint32_t version = 0, birth = 0; };
    struct MeshCopy : Copy { unsigned array = 0, vertices = 0, indices = 0, indexType = 0; std::vector<std::pair<size_t, int>> parts; };     // where each begins, and its corners; last come the shadow and the far form
    struct TextureCopy : Copy { unsigned name = 0; int rows = 0; };
    struct Layer { const Quads* quads; unsigned buffer; size_t size; };
    enum { Still, Skinned, WaterSurface, Yielding, SkinnedYielding, Dissolving, StillShadow, SkinnedShadow, Flat, Piece, ProgramCount };

    int shadowSize, shadowSide = 0;      // wished, and that of the map that is there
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

    void Use(int kind);                  // of program
    void MakeShadowMap(int side);
    const MeshCopy& CopyOf(const Mesh& mesh);
    void Send(const Mesh& mesh, MeshCopy& copy);
    void Free(MeshCopy& copy);
    void SendShared(const Shot& shot, const Scenery& scenery, int width, int height, bool upsideDown);
    void SendBones(const Scenery& scenery);
    void DrawRuns(const std::vector<Shot::Run>& runs, const Scenery& scenery, bool shadow);
    void DrawRun(const Shot::Run& run, const Scenery::Batch& batch, bool shadow);
    void DrawFlats(const Flats& flats);
    void DrawQuads(size_t stride, size_t first, size_t count);
};

}
