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
    EXPECT_EQ(man.Get<SkinnedRenderer>()->GetMesh(), worn);
    DestroyNow(man);
}
