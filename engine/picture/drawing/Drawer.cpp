/*
 * Draws a finished Shot with OpenGL ES, and copies what it needs to the graphics card. Begin frees
 * the copies of resources that are gone; meshes and textures are sent again when their version
 * differs from that of the copy. Drawing a Shot fills the shared values, bones and instances
 * first, then the shadow map, then the visible meshes, and last the blended flats. The other two
 * Draw methods put a texture or layers of quads on the target. Vertex arrays, texture units and
 * programs are shared state, so the order of binding matters throughout.
 */
#include "engine/picture/drawing/Drawer.h"
#include "engine/frame/Clock.h"
#include "engine/picture/drawing/Program.h"
#include "engine/picture/drawing/Shaders.h"
#include <GLES3/gl3.h>

namespace engine {
namespace {

// A bone takes three texels, so a row of the bone texture is 768 texels wide.
constexpr int PixelLamps = 4, BonesInARow = 256;
constexpr size_t QuadsInACall = 16384;                   // the most that 16-bit indices can number
enum Unit { ShadowUnit, BonesUnit, PictureUnit };

struct Vector4 { float x = 0, y = 0, z = 0, w = 0; };
Vector4 With(Vector3 v, float w) { return {v.x, v.y, v.z, w}; }

struct Shared                                            // the same layout as in Shaders.h
{
    Matrix viewProjection, shadow;
    Vector4 eye, keyWay, keyColor, keyPlace, sky, ground, fillWay, fill, fog, fogToSun, fogRange, focus, screen, far;
    Vector4 water[3];
    Vector4 lampPlace[Shot::MostLamps], lampColor[Shot::MostLamps], lampRoom[Shot::MostLamps], wading[Shot::MostWading];
    int32_t count[4];
};

// The offset counts from the start of the buffer bound to GL_ARRAY_BUFFER, and the result is
// stored in the bound vertex array. Both must be bound before.
void SetAttribute(GLuint at, GLint size, GLenum type, bool normalized, size_t stride, size_t offset)
{
    glVertexAttribPointer(at, size, type, normalized, GLsizei(stride), reinterpret_cast<void*>(offset));
}

// For indices, the binding belongs to the vertex array that is bound at this moment, so the right
// one must be bound first.
template<class T> void Fill(GLenum target, GLuint buffer, const std::vector<T>& data, GLenum use)
{
    glBindBuffer(target, buffer);
    glBufferData(target, GLsizeiptr(data.size() * sizeof(T)), data.data(), use);
}

// Leaves the unit active and the new texture bound, since the callers go on to give it storage.
GLuint NewTexture(Unit unit, GLint filter)
{
    GLuint name = 0;
    glGenTextures(1, &name);
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, name);
    for (GLenum way : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, way, filter);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    return name;
}

}

// Selects a program, and makes it first if necessary. MakePrograms makes most of them earlier, since making one stops the game for
// a moment.
void Drawer::Use(int kind)
{
    using namespace shaders;
    // The rows must have the same order as the kinds of programs, since the kind is the index.
    struct Text { const char *defines, *common, *vertex, *fragment; };
    static constexpr Text Texts[ProgramCount] = {
        /* Still */ {"", Common, ModelVertexText, ModelFragmentText},
        /* Skinned */ {"#define SKINNED\n", Common, ModelVertexText, ModelFragmentText},
        /* WaterSurface */ {"#define WATER\n", Common, ModelVertexText, ModelFragmentText},
        /* Yielding */ {"#define YIELDING\n", Common, ModelVertexText, ModelFragmentText},
        /* SkinnedYielding */ {"#define SKINNED\n#define YIELDING\n", Common, ModelVertexText, ModelFragmentText},
        /* Dissolving */ {"#define DISSOLVING\n", Common, ModelVertexText, ModelFragmentText},
        /* StillShadow */ {"#define SHADOW_PASS\n", Common, ModelVertexText, ModelFragmentText},
        /* SkinnedShadow */ {"#define SHADOW_PASS\n#define SKINNED\n", Common, ModelVertexText, ModelFragmentText},
        /* Flat */ {"", Common, FlatVertexText, FlatFragmentText},
        /* Piece */ {"", "", QuadVertexText, QuadFragmentText},
    };
    GLuint& program = programs[kind];
    bool isNew = !program;
    if (isNew) program = LinkProgram(Texts[kind].defines, Texts[kind].common, Texts[kind].vertex, Texts[kind].fragment);
    glUseProgram(program);
    if (!isNew) return;
    auto find = [&](const char* name) { return glGetUniformLocation(program, name); };
    // A program remembers its texture units, so they are set once, while it is in use. OpenGL
    // ignores the location -1 of a name that a program doesn't have.
    glUniform1i(find("uShadowMap"), ShadowUnit);
    glUniform1i(find("uBones"), BonesUnit);
    glUniform1i(find("uPicture"), PictureUnit);
    if (kind == Flat) litUniform = find("uLit");
    if (kind == Dissolving) comingUniform = find("uComing");
    if (kind == Piece) sizeUniform = find("uSize"), heightUniform = find("uHeight");
}
// Only programs that are really made count towards `most`, so repeated calls with a small number
// get through the whole list bit by bit.
void Drawer::MakePrograms(int most)
{
    for (int kind = 0; kind < ProgramCount && most > 0; kind++)
        if (!programs[kind]) Use(kind), most--;
}

Drawer::Drawer(int shadowSize) : shadowSize(shadowSize)
{
    for (GLuint* buffer : {&shared, &instances, &flats, &corners}) glGenBuffers(1, buffer);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, shared);
    // Two triangles per quad, 0 1 2 and 2 3 0. The last quad has the corners 65532 to 65535, which
    // just fit into 16 bits.
    std::vector<uint16_t> indices;
    indices.reserve(QuadsInACall * 6);
    for (size_t quad = 0; quad < QuadsInACall; quad++)
        for (int corner : {0, 1, 2, 2, 3, 0}) indices.push_back(uint16_t(quad * 4 + size_t(corner)));
    glGenVertexArrays(1, &flatArray);
    glBindVertexArray(flatArray);
    // The index buffer stays attached to flatArray, so DrawQuads needn't bind it.
    Fill(GL_ELEMENT_ARRAY_BUFFER, corners, indices, GL_STATIC_DRAW);
    for (GLuint i = 0; i < 3; i++) glEnableVertexAttribArray(i);

    // Matrices mustn't be blended with their neighbours, and 32-bit float textures can't be
    // filtered in plain OpenGL ES 3.0.
    bones = NewTexture(BonesUnit, GL_NEAREST);
    glGenFramebuffers(1, &shadowTarget);
    MakeShadowMap(1);                                    // a small one to test whether the card can do it; the first picture with a world makes the real one
}
void Drawer::MakeShadowMap(int side)
{
    if (shadowSide == side) return;
    shadowSide = side;
    glDeleteTextures(1, &shadowMap);
    // Storage from glTexStorage2D can't change its size, so another size needs a new texture.
    shadowMap = NewTexture(ShadowUnit, GL_LINEAR);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, side, side);
    // Reading the map then gives the result of a comparison with a depth instead of the depth
    // itself.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap, 0);
    GLenum none = GL_NONE;
    // The target has depth but no colour.
    glDrawBuffers(1, &none);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) throw std::runtime_error("the graphics card can't draw shadows");
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

// Needs the graphics context to be current still. OpenGL ignores names that are 0, such as
// programs that were never made.
Drawer::~Drawer()
{
    for (MeshCopy& mesh : meshes) Free(mesh);
    for (TextureCopy& texture : textures) glDeleteTextures(1, &texture.name);
    for (Layer& layer : layers) glDeleteBuffers(1, &layer.buffer);
    for (GLuint program : programs) glDeleteProgram(program);
    for (GLuint buffer : {shared, instances, flats, corners}) glDeleteBuffers(1, &buffer);
    for (GLuint texture : {shadowMap, bones}) glDeleteTextures(1, &texture);
    glDeleteVertexArrays(1, &flatArray);
    glDeleteFramebuffers(1, &shadowTarget);
}

void Drawer::Free(MeshCopy& copy)
{
    // Send makes the array and both buffers together, so the array tells whether there is anything
    // to free.
    if (!copy.array) return;
    glDeleteVertexArrays(1, &copy.array);
    glDeleteBuffers(1, &copy.vertices);
    glDeleteBuffers(1, &copy.indices);
    copy = {};
}

void Drawer::Begin()
{
    counts = {};
    // Copies of meshes and textures that don't exist any more are freed.
    Resource::CopyVersions(versions);
    // Meshes and textures are looked up in the same list of versions by their slots; version 0
    // marks a slot without a resource.
    auto isDead = [&](size_t slot) { return slot >= versions.size() || versions[slot] == 0; };
    for (size_t slot = 0; slot < meshes.size(); slot++)
        if (meshes[slot].array && isDead(slot)) Free(meshes[slot]);
    for (size_t slot = 0; slot < textures.size(); slot++)
        if (textures[slot].name && isDead(slot))
        {
            glDeleteTextures(1, &textures[slot].name);
            textures[slot] = {};
        }
}

// The reference holds until the next call, which may enlarge the list and move the copies.
const Drawer::MeshCopy& Drawer::CopyOf(const Mesh& mesh)
{
    if (meshes.size() <= mesh.Slot()) meshes.resize(mesh.Slot() + 1);
    MeshCopy& copy = meshes[mesh.Slot()];
    if (copy.version != mesh.Version()) Send(mesh, copy);
    return copy;
}

// Spreads the sending of new meshes over several frames. What is still missing when it is drawn is
// sent by DrawRun through CopyOf.
void Drawer::SendSome(const Scenery& scenery)
{
    size_t room = 20000;                                 // vertices per frame
    for (const Scenery::Batch& batch : scenery.batches)
    {
        if (!batch.mesh || (batch.mesh->Slot() < meshes.size() && meshes[batch.mesh->Slot()].version == batch.mesh->Version())) continue;
        CopyOf(*batch.mesh);
        const size_t corners = std::max(batch.mesh->vertices.size(), batch.mesh->packed.size());
        // The mesh that uses up the room has been sent already, so one larger than the room gets
        // through, too. After 15000 vertices, one of 8000 is still sent, and then the frame's
        // share is done.
        if (corners >= room) return;
        room -= corners;
    }
}

void Drawer::Send(const Mesh& mesh, MeshCopy& copy)
{
    if (!copy.array)
    {
        glGenVertexArrays(1, &copy.array);
        glGenBuffers(1, &copy.vertices);
        glGenBuffers(1, &copy.indices);
    }
    copy.version = mesh.Version();
    std::vector<PackedVertex> made;
    // `made` must live until the vertices are sent, because `vertices` may refer to it.
    if (mesh.packed.empty()) made = PackVertices(mesh);
    const std::vector<PackedVertex>& vertices = mesh.packed.empty() ? made : mesh.packed;
    const size_t count = vertices.size();
    glBindVertexArray(copy.array);
    Fill(GL_ARRAY_BUFFER, copy.vertices, vertices, GL_STATIC_DRAW);
    SetAttribute(0, 3, GL_FLOAT, false, sizeof(PackedVertex), offsetof(PackedVertex, position));
    SetAttribute(1, 3, GL_BYTE, true, sizeof(PackedVertex), offsetof(PackedVertex, normal));
    SetAttribute(2, 3, GL_UNSIGNED_BYTE, true, sizeof(PackedVertex), offsetof(PackedVertex, color));
    SetAttribute(3, 4, GL_UNSIGNED_BYTE, true, sizeof(PackedVertex), offsetof(PackedVertex, finish));
    // Attributes 0 to 3 belong to the vertex. 4 to 8 advance once per instance, and DrawRun points
    // them at the instances of its run.
    for (GLuint i = 0; i <= 8; i++) glEnableVertexAttribArray(i);
    for (GLuint i = 4; i <= 8; i++) glVertexAttribDivisor(i, 1);
    if (!mesh.bones.empty())
    {
        // Bones are one byte per vertex. The buffer is made anew with room for them, which
        // discards its content, so the vertices are sent a second time.
        size_t at = count * sizeof(PackedVertex);        // after the other data of the vertices
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(at + count), nullptr, GL_STATIC_DRAW);
        glBufferSubData(GL_ARRAY_BUFFER, 0, GLsizeiptr(at), vertices.data());
        glBufferSubData(GL_ARRAY_BUFFER, GLintptr(at), GLsizeiptr(std::min(mesh.bones.size(), count)), mesh.bones.data());
        glVertexAttribIPointer(9, 1, GL_UNSIGNED_BYTE, 0, reinterpret_cast<void*>(at));
        glEnableVertexAttribArray(9);
        glEnableVertexAttribArray(10);
        glVertexAttribDivisor(10, 1);
    }

    copy.parts.clear();
    copy.indexType = count > 65535 ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT;
    std::vector<uint32_t> indices;
    auto add = [&](const std::vector<uint32_t>& corners) {
        // The start is in bytes and must be taken before the indices are appended: after 300
        // indices of 2 bytes it is 600.
        copy.parts.push_back({indices.size() * (count > 65535 ? 4 : 2), int(corners.size())});
        indices.insert(indices.end(), corners.begin(), corners.end());
    };
    for (const auto& part : mesh.parts) add(part);
    // Behind the mesh's own parts come exactly two more, shadow and then far, where DrawRun
    // expects them. An empty list is replaced by the first part, so the mesh must have one.
    for (const auto* list : {&mesh.shadow, &mesh.far})
        if (!list->empty()) add(*list);
        else copy.parts.push_back(copy.parts.front());
    if (count > 65535) Fill(GL_ELEMENT_ARRAY_BUFFER, copy.indices, indices, GL_STATIC_DRAW);
    else Fill(GL_ELEMENT_ARRAY_BUFFER, copy.indices, std::vector<uint16_t>(indices.begin(), indices.end()), GL_STATIC_DRAW);
}

// How many rows of a texture to send: a quarter or half when the rest is empty, as in the atlas at the start. What is below
// looks like the last of these rows, which is empty, too.
static int RowsInUse(const Texture& texture)
{
    const std::vector<uint32_t>& texels = texture.Texels();
    const auto last = std::find_if(texels.rbegin(), texels.rend(), [](uint32_t texel) { return texel != 0; });
    // Leaves at least one empty row after the last used one, which clamping then repeats
    // downwards. With a width of 256 and the last texel at column 5 of row 100, this gives 102; of
    // a height of 1024, a quarter is sent, 256 rows.
    const int used = int((texels.rend() - last) / texture.Width()) + 2;
    for (int part : {4, 2})
        if (used <= texture.Height() / part) return texture.Height() / part;
    return texture.Height();
}
unsigned Drawer::TextureOf(const Texture& texture, bool mayBeShort)
{
    if (textures.size() <= texture.Slot()) textures.resize(texture.Slot() + 1);
    TextureCopy& copy = textures[texture.Slot()];
    const bool isWhole = copy.rows == texture.Height();
    // A short copy is enough only for callers that can scale their coordinates to it; for others
    // it is replaced by a whole one below.
    if (copy.version == texture.Version() && (isWhole || mayBeShort)) return copy.name;
    glActiveTexture(GL_TEXTURE0 + PictureUnit);
    if (copy.birth != texture.Birth())                   // the slot belongs to another texture now
    {
        glDeleteTextures(1, &copy.name);
        copy = {};
        copy.birth = texture.Birth();
    }
    int from = 0, to = 0;
    const_cast<Texture&>(texture).TakeChangedRows(copy.version, from, to);
    // `to` is exclusive, so `to < copy.rows` keeps the last row of a short copy untouched and
    // empty. A change that reaches further leads to new storage.
    if (copy.name && (isWhole || (mayBeShort && to < copy.rows))) glBindTexture(GL_TEXTURE_2D, copy.name);
    else
    {
        const bool isFirst = !copy.name;
        glDeleteTextures(1, &copy.name);
        // New storage has no content, so the changed rows alone wouldn't do. The second time, the
        // full height is taken, so that a growing atlas isn't made again and again.
        from = 0;
        to = copy.rows = isFirst && mayBeShort ? RowsInUse(texture) : texture.Height();
        copy.name = NewTexture(PictureUnit, GL_LINEAR);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, texture.Width(), copy.rows);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, texture.Width(), to - from, GL_RGBA, GL_UNSIGNED_BYTE, &texture.Texels()[size_t(from) * size_t(texture.Width())]);
    copy.version = texture.Version();
    return copy.name;
}

void Drawer::SendShared(const Shot& shot, const Scenery& scenery, int width, int height, bool upsideDown)
{
    const Air& air = shot.air;
    Matrix flip;
    // Mirrors the picture vertically. This also reverses the winding of triangles, which doesn't
    // matter while Draw keeps culling off.
    flip.m[5] = upsideDown ? -1 : 1;
    Shared s{};
    s.viewProjection = flip * shot.projection * shot.view;
    s.shadow = shot.shadow;
    s.eye = With(shot.eye, shot.sight);
    bool flood = shot.keyReach > 0;
    s.keyWay = With(shot.keyWay, flood);
    // Without casters, Draw leaves the shadow map as it was in an earlier picture, so the strength
    // is 0 for the sun.
    s.keyColor = With(shot.keyColor, shot.casters.empty() && !flood ? 0 : shot.shadowStrength);
    // One divided by the square of the reach: 0.01 for 10 m. For the sun, whose reach is 0, the
    // lower limit avoids a division by zero.
    s.keyPlace = With(shot.keyPlace, 1 / std::max(shot.keyReach * shot.keyReach, 1.0f));
    GLint samples = 0;
    // Asks the framebuffer that is bound now, so Draw must bind the target before.
    glGetIntegerv(GL_SAMPLES, &samples);
    s.sky = With(Linear(air.sky), float(std::max(samples, 1)));
    s.ground = With(Linear(air.ground), 0);
    s.fillWay = With(Normalized(air.fillFrom), 0);
    s.fill = With(Linear(air.fill), air.rim);
    s.fog = With(Linear(air.fog), air.fogHeight);
    s.fogToSun = With(Linear(air.fogToSun), 0);
    // The distance is passed as a factor: fog from 7 to 21 m gives 1/14.
    s.fogRange = {air.fogStart, 1 / std::max(air.fogEnd - air.fogStart, 0.01f), air.fogMost, air.exposure};
    // A float would lose fine steps of a large time, so it starts again every 1000 seconds.
    s.focus = With(shot.focus, float(std::fmod(Time(), 1000.0)));
    s.screen = {1.0f / float(width), 1.0f / float(height), air.vignette, air.grade};
    s.far = {shot.farFrom, 1 / Shot::Dissolving, shot.middle.x, shot.middle.z};
    Color shallow{0.25f, 0.5f, 0.55f}, deep{0.14f, 0.31f, 0.37f}, foam{0.85f, 0.91f, 0.89f};
    // All water shares one set of colours. The last batch with a material decides, and a colour
    // that it lacks stays as it was before.
    for (const Scenery::Batch& batch : scenery.batches)
        if (batch.material)
        {
            shallow = batch.material->GetColor("_Colorwater", shallow);
            deep = batch.material->GetColor("_ColorDepth", deep);
            foam = batch.material->GetColor("_ColorFoam", foam);
        }
    s.water[0] = With(Linear(shallow), 0);
    s.water[1] = With(Linear(deep), 0);
    s.water[2] = With(Linear(foam), 0);
    // The arrays have room for MostLamps and MostWading; the Shot must not list more.
    for (size_t i = 0; i < shot.lamps.size(); i++)
    {
        const LampLight& lamp = shot.lamps[i];
        s.lampPlace[i] = With(lamp.place, 1 / std::max(lamp.reach * lamp.reach, 0.01f));
        s.lampColor[i] = With(lamp.color, 0);
        s.lampRoom[i] = {lamp.low[0], lamp.low[1], lamp.high[0], lamp.high[1]};
    }
    for (size_t i = 0; i < shot.wading.size(); i++) s.wading[i] = With(shot.wading[i].place, shot.wading[i].wide);
    // Since the most important lamps come first, the smaller count picks the best four.
    s.count[0] = std::min(int(shot.lamps.size()), PixelLamps);
    s.count[1] = int(shot.lamps.size());
    s.count[2] = int(shot.wading.size());
    glBindBuffer(GL_UNIFORM_BUFFER, shared);
    // New storage for each picture spares waiting for draws that may still read the old values.
    glBufferData(GL_UNIFORM_BUFFER, sizeof s, &s, GL_STREAM_DRAW);
}

void Drawer::SendBones(const Scenery& scenery)
{
    if (scenery.bones.empty()) return;
    // Rounded up: 300 bones need 2 rows.
    int rows = int(scenery.bones.size() + BonesInARow - 1) / BonesInARow;
    boneRowsToSend.resize(size_t(rows) * BonesInARow * 12);
    float* to = boneRowsToSend.data();
    // Matrices are stored by columns, but three texels hold the first three rows. The fourth row
    // of such a matrix is 0 0 0 1 and is left out.
    for (const Matrix& bone : scenery.bones)
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 4; column++) *to++ = bone.m[column * 4 + row];
    glActiveTexture(GL_TEXTURE0 + BonesUnit);
    glBindTexture(GL_TEXTURE_2D, bones);
    // The texture only grows; with fewer bones, its upper rows are overwritten.
    if (rows > boneRows)
    {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, BonesInARow * 3, rows, 0, GL_RGBA, GL_FLOAT, boneRowsToSend.data());
        boneRows = rows;
    }
    else glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, BonesInARow * 3, rows, GL_RGBA, GL_FLOAT, boneRowsToSend.data());
}

// The program for the visible form of a run. For its shadow, DrawRuns takes another one.
int Drawer::ProgramOf(const Shot::Run& run, const Scenery::Batch& batch)
{
    // The order decides when several apply: water comes before giving way, and a skinned mesh
    // doesn't dissolve but is drawn whole.
    if (batch.material) return WaterSurface;
    if (run.givesWay) return batch.skinned ? SkinnedYielding : Yielding;
    if (batch.skinned) return Skinned;
    return run.form == Shot::Leaving || run.form == Shot::Coming ? Dissolving : Still;
}
void Drawer::DrawRuns(const std::vector<Shot::Run>& runs, const Scenery& scenery, bool shadow)
{
    // Going through the runs once per kind keeps the changes of programs few, whatever the order
    // of the runs.
    for (int kind : {Still, Skinned, WaterSurface, Yielding, SkinnedYielding, Dissolving})
    {
        const bool vanishes = !shadow && (kind == Yielding || kind == SkinnedYielding || kind == Dissolving);
        (vanishes ? glEnable : glDisable)(GL_SAMPLE_ALPHA_TO_COVERAGE);
        glColorMask(true, true, true, !vanishes);        // in these programs, the opacity only says how much of a pixel is covered
        bool used = false;
        for (const Shot::Run& run : runs)
        {
            const Scenery::Batch& batch = scenery.batches[size_t(run.batch)];
            if (kind != ProgramOf(run, batch) || (shadow && batch.material)) continue;
            // Selected at the first fitting run, so a kind that doesn't occur costs no change and
            // isn't made.
            if (!std::exchange(used, true)) Use(!shadow ? kind : kind == Skinned ? SkinnedShadow : StillShadow);
            if (kind == Dissolving) glUniform1f(comingUniform, run.form == Shot::Coming);
            DrawRun(run, batch, shadow);
        }
    }
    glDisable(GL_SAMPLE_ALPHA_TO_COVERAGE);              // smoke, glows and letters are clear in all samples alike
    glColorMask(true, true, true, true);
}
void Drawer::DrawRun(const Shot::Run& run, const Scenery::Batch& batch, bool shadow)
{
    const MeshCopy& mesh = CopyOf(*batch.mesh);
    const size_t parts = batch.mesh->parts.size();
    const bool isFar = run.form == Shot::Far || run.form == Shot::Coming;
    // A mesh of several parts has no simpler forms and draws the part of its batch. With a single
    // part, the list is near, shadow, far: a shadow takes index 1, a far form 2.
    auto [offset, corners] = mesh.parts[parts > 1 || (!shadow && !isFar) ? size_t(batch.part) : shadow ? parts : parts + 1];
    if (!corners) return;
    glBindVertexArray(mesh.array);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    // OpenGL ES 3.0 can't start at a later instance, so the attributes are pointed at the first
    // instance of the run instead.
    size_t at = run.first * sizeof(Instance);
    for (GLuint row = 0; row < 3; row++) SetAttribute(4 + row, 4, GL_FLOAT, false, sizeof(Instance), at + offsetof(Instance, rows) + row * 16);
    if (!shadow)
    {
        SetAttribute(7, 4, GL_UNSIGNED_BYTE, true, sizeof(Instance), at + offsetof(Instance, tint));
        SetAttribute(8, 3, GL_UNSIGNED_BYTE, true, sizeof(Instance), at + offsetof(Instance, leastShade));
    }
    if (batch.skinned) glVertexAttribIPointer(10, 1, GL_UNSIGNED_SHORT, sizeof(Instance), reinterpret_cast<void*>(at + offsetof(Instance, firstBone)));
    glDrawElementsInstanced(GL_TRIANGLES, corners, mesh.indexType, reinterpret_cast<void*>(offset), GLsizei(run.count));
    counts.calls++;
    counts.triangles += corners / 3 * int(run.count);
}
// The buffer with the vertices must be bound. Long lists are split: 40000 quads become calls of
// 16384, 16384 and 7232.
void Drawer::DrawQuads(size_t stride, size_t first, size_t count)
{
    // The size tells the two kinds of vertices apart, so they must not become equally large.
    bool world = stride == sizeof(FlatVertex);
    for (; count; counts.calls++)
    {
        // The indices start at 0 in each call, so the attributes move on by four vertices per
        // quad.
        size_t now = std::min(count, QuadsInACall), at = first * 4 * stride;
        SetAttribute(0, world ? 3 : 2, GL_FLOAT, false, stride, at);
        // Flat vertices get coordinates from 0 to 1; those of Quads reach the program as 0 to
        // 65535.
        SetAttribute(1, 2, GL_UNSIGNED_SHORT, world, stride, at + (world ? offsetof(FlatVertex, u) : offsetof(QuadVertex, u)));
        SetAttribute(2, 4, GL_UNSIGNED_BYTE, true, stride, at + (world ? offsetof(FlatVertex, color) : offsetof(QuadVertex, color)));
        glDrawElements(GL_TRIANGLES, GLsizei(now * 6), GL_UNSIGNED_SHORT, nullptr);
        first += now;
        count -= now;
    }
}

void Drawer::DrawFlats(const Flats& list)
{
    if (list.runs.empty()) return;
    glEnable(GL_BLEND);
    // Flats are still hidden by nearer meshes, but don't hide one another.
    glDepthMask(false);
    glBindVertexArray(flatArray);
    Fill(GL_ARRAY_BUFFER, flats, list.vertices, GL_STREAM_DRAW);
    Use(Flat);
    for (const Flats::Run& run : list.runs)
    {
        GLuint texture = TextureOf(*run.texture);
        // TextureOf doesn't bind a copy that is up to date, so it is bound here.
        glActiveTexture(GL_TEXTURE0 + PictureUnit);
        glBindTexture(GL_TEXTURE_2D, texture);
        // Glowing flats are added to the picture, others cover it by their opacity.
        glBlendFunc(GL_SRC_ALPHA, run.glows ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
        glUniform1f(litUniform, run.glows ? 0 : 1);
        DrawQuads(sizeof(FlatVertex), run.first, run.count);
    }
    // glClear obeys this mask, too; without this, the next picture would keep the old depths.
    glDepthMask(true);
    glDisable(GL_BLEND);
}

void Drawer::Draw(const Shot& shot, const Scenery& scenery, unsigned target, int width, int height, Color background, bool upsideDown)
{
    MakeShadowMap(std::max(shadowSize, 1));
    // MakeShadowMap may have left another framebuffer bound, and SendShared reads the number of
    // samples from the bound one.
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    SendShared(shot, scenery, width, height, upsideDown);
    SendBones(scenery);
    Fill(GL_ARRAY_BUFFER, instances, shot.instances, GL_STREAM_DRAW);
    glActiveTexture(GL_TEXTURE0 + ShadowUnit);           // other code may have used the unit meanwhile
    glBindTexture(GL_TEXTURE_2D, shadowMap);
    glActiveTexture(GL_TEXTURE0 + PictureUnit);
    glEnable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);                             // leaves are visible from both sides
    glDisable(GL_BLEND);
    if (!shot.casters.empty())
    {
        glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
        glViewport(0, 0, shadowSize, shadowSize);
        glClear(GL_DEPTH_BUFFER_BIT);
        glEnable(GL_POLYGON_OFFSET_FILL);
        // Pushes the stored depths a little away from the light, so that surfaces don't cast
        // shadows on themselves.
        glPolygonOffset(1.5f, 2);
        DrawRuns(shot.casters, scenery, true);
        glDisable(GL_POLYGON_OFFSET_FILL);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(0, 0, width, height);
    // A background without opacity stands for the colour of the fog.
    if (background.a <= 0) background = shot.air.fog;
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    // Meshes go first, since flats blend with what is behind them and are tested against its
    // depth.
    DrawRuns(shot.seen, scenery, false);
    DrawFlats(shot.flats);
}

void Drawer::Draw(unsigned texture, unsigned target, int width, int height)
{
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(0, 0, width, height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(flatArray);
    Use(Piece);
    // The corners below run from 0 to 1, so a size of 1 by 1 makes the quad fill the target.
    glUniform2f(sizeUniform, 1, 1);
    glUniform1f(heightUniform, 1);
    Fill(GL_ARRAY_BUFFER, flats, std::vector<QuadVertex>{{0, 0, 0, 0}, {1, 0, 65535, 0}, {1, 1, 65535, 65535}, {0, 1, 0, 65535}}, GL_STREAM_DRAW);
    glActiveTexture(GL_TEXTURE0 + PictureUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
    DrawQuads(sizeof(QuadVertex), 0, 1);
}

// Draws into the framebuffer that is bound already, in the order of the list, so later layers lie
// on top.
void Drawer::Draw(const std::vector<Quads*>& wanted, int width, int height)
{
    std::erase_if(layers, [&](Layer& layer) {
        // A layer that is missing from the list loses its buffer. One that is merely hidden should
        // stay in it with `visible` off.
        bool gone = std::find(wanted.begin(), wanted.end(), layer.quads) == wanted.end();
        if (gone) glDeleteBuffers(1, &layer.buffer);
        return gone;
    });
    glViewport(0, 0, width, height);
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    // Expects colours that are already multiplied by their opacity.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindVertexArray(flatArray);
    Use(Piece);
    glUniform2f(sizeUniform, float(width), float(height));
    for (Quads* quads : wanted)
    {
        auto layer = std::find_if(layers.begin(), layers.end(), [&](const Layer& l) { return l.quads == quads; });
        bool isNew = layer == layers.end();
        if (isNew)
        {
            layers.push_back({quads, 0, 0});
            // push_back may move the layers, so the iterator is taken again.
            layer = layers.end() - 1;
            glGenBuffers(1, &layer->buffer);
        }
        const auto& vertices = quads->vertices;
        // The list may have become shorter since the change was noted.
        size_t from = std::min(quads->changedFrom, vertices.size()), to = std::min(quads->changedTo, vertices.size());
        quads->changedFrom = quads->changedTo = 0;
        glBindBuffer(GL_ARRAY_BUFFER, layer->buffer);
        // `size` is the room in the buffer, which grows but doesn't shrink. When it is too small,
        // everything is sent, otherwise the changed vertices.
        if (isNew || layer->size < vertices.size())
        {
            glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(QuadVertex)), vertices.data(), GL_DYNAMIC_DRAW);
            layer->size = vertices.size();
        }
        else if (from < to) glBufferSubData(GL_ARRAY_BUFFER, GLintptr(from * sizeof(QuadVertex)), GLsizeiptr((to - from) * sizeof(QuadVertex)), &vertices[from]);
        // Comes after the sending, because the noted changes are forgotten above and a hidden
        // layer must be up to date when it appears.
        if (!quads->visible || !quads->atlas || vertices.empty()) continue;
        GLuint texture = TextureOf(*quads->atlas, true);
        glActiveTexture(GL_TEXTURE0 + PictureUnit);
        glBindTexture(GL_TEXTURE_2D, texture);
        // Corrects for a short copy: with 256 of 1024 rows on the card, the factor is 4.
        glUniform1f(heightUniform, float(quads->atlas->Height()) / float(textures[quads->atlas->Slot()].rows));
        DrawQuads(sizeof(QuadVertex), 0, vertices.size() / 4);
    }
    glDisable(GL_BLEND);
}

}
