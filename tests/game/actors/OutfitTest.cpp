#include "game/actors/body/Outfit.h"
#include "engine/picture/SkinnedRenderer.h"
#include <gtest/gtest.h>

using namespace actors;
using player::ItemRarity;

class OutfitTest : public testing::Test
{
protected:
    SceneObject& Dress(const std::string& pieces)
    {
        return *LoadObjectsFrom(R"({ "name": "Man", "SkinnedRenderer": { "_mesh": "man" }, "Outfit": { "_pieces": )" + pieces + " } }", "test");
    }
    static std::shared_ptr<Mesh> MeshOf(SceneObject& man) { return man.Get<SkinnedRenderer>()->GetMesh(); }
};

TEST_F(OutfitTest, ABetterPieceWearsItsBadgeOnTheJointOfItsSeat)
{
    SceneObject &plain = Dress(R"([ "iron-coat" ])"), &rare = Dress(R"([ { "mesh": "iron-coat", "rarity": "Rare" } ])"), &same = Dress(R"([ { "mesh": "iron-coat", "rarity": "Rare" } ])");
    std::shared_ptr<Mesh> mesh = MeshOf(rare), badge = FindMesh("badge-rare");
    EXPECT_EQ(mesh, MeshOf(same)) << "who wears the same shares it";
    size_t had = MeshOf(plain)->vertices.size(), one = badge->vertices.size();
    ASSERT_EQ(mesh->vertices.size(), had + 2 * one) << "a coat has a seat on either shoulder";
    EXPECT_NE(mesh->bones[had], mesh->bones[had + one]);
    for (size_t i : {had, had + one})
        EXPECT_TRUE(mesh->skeleton[mesh->bones[i]].name.starts_with("arm.")) << mesh->skeleton[mesh->bones[i]].name;
    for (SceneObject* man : {&plain, &rare, &same})
        DestroyNow(*man);
}

TEST_F(OutfitTest, SwitchedOffAndOnItStaysOn)
{
    SceneObject& man = Dress(R"([ "iron-coat" ])");
    man.Get<Outfit>()->Wear({{FindMesh("steel-cap"), ItemRarity::Epic}});
    std::shared_ptr<Mesh> worn = MeshOf(man);
    man.SetActive(false);
    man.SetActive(true);
    EXPECT_EQ(MeshOf(man), worn);
    DestroyNow(man);
}

TEST(Badge, ComesAndGoesWithTheRarity)
{
    SceneObject& axe = *LoadObjectsFrom(R"({ "name": "Axe", "MeshRenderer": { "_mesh": "iron-axe" }, "Badge": { "_rarity": "Legendary" } })", "test");
    EXPECT_GT(axe.Get<MeshRenderer>()->GetMesh()->TriangleCount(), FindMesh("iron-axe")->TriangleCount());
    axe.Get<Badge>()->SetRarity(ItemRarity::Regular);
    EXPECT_EQ(axe.Get<MeshRenderer>()->GetMesh(), FindMesh("iron-axe"));
    DestroyNow(axe);
}
