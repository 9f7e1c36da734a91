/*
 * Loads dressed figures and checks the mesh that they show: body and pieces become one mesh, and
 * the hair is left out under some of the pieces. Each figure is destroyed before the next is made.
 */
#include "engine/object/Content.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/SkinnedRenderer.h"
#include <gtest/gtest.h>

using namespace engine;

TEST(Outfit, IsOneMeshWithTheBodyAndStaysOn)
{
    SceneObject& man = *LoadObjectsFrom(R"({ "name": "Man", "SkinnedRenderer": { "_mesh": "man" }, "Outfit": { "_pieces": ["iron-coat", "iron-cap"] } })", "test");
    const std::shared_ptr<Mesh> worn = man.Get<SkinnedRenderer>()->GetMesh();
    EXPECT_EQ(worn->vertices.size(), FindMesh("man")->vertices.size() + FindMesh("iron-coat")->vertices.size() + FindMesh("iron-cap")->vertices.size());
    EXPECT_EQ(worn->bones.size(), worn->vertices.size());
    man.SetActive(false);
    man.SetActive(true);
    // Compares the pointers: switching him off and on must not build another mesh.
    EXPECT_EQ(man.Get<SkinnedRenderer>()->GetMesh(), worn);
    DestroyNow(man);
}

TEST(Outfit, LeavesOutHairThatItHasNoRoomFor)
{
    const Mesh& woman = *FindMesh("woman");
    ASSERT_EQ(woman.parts.size(), 2u);
    for (auto [piece, isSeen] : {std::pair("leather-coat-woman", true), {"fibre-coat-woman", true}, {"leather-pack-woman", true}, {"hiking-pack-woman", false}, {"fibre-cap-woman", false}, {"steel-cap-woman", false}})
    {
        SceneObject& dressed = *LoadObjectsFrom(R"({ "SkinnedRenderer": { "_mesh": "woman" }, "Outfit": { "_pieces": [")" + std::string(piece) + R"("] } })", "test");
        // The second part holds the hair, with three indices to a triangle.
        const size_t hair = woman.parts[1].size() / 3, all = woman.TriangleCount() + FindMesh(piece)->TriangleCount();
        // Either both meshes whole, or both without exactly the hair; nothing else may be lost.
        EXPECT_EQ(dressed.Get<SkinnedRenderer>()->GetMesh()->TriangleCount(), isSeen ? all : all - hair) << piece;
        DestroyNow(dressed);
    }
}
