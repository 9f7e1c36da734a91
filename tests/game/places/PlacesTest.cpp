/*
 * Holds the data of the places against the code that reads it: stage names, the map, the country,
 * texts, saves, and the objects that stand in the scenes. Most tests walk JSON documents, and some
 * load real objects to measure them, which they must destroy again themselves. Several count what
 * they looked at and check that number at the end: when a key is renamed or a document moves, the
 * loops find nothing, and without the count the test would pass. Paths such as content/ and build/
 * are relative, so it matters where the tests are run.
 */
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/object/Content.h"
#include "engine/object/ContentDocuments.h"
#include "engine/object/Scenes.h"
#include "engine/physics/Physics.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/storage/Files.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/config/balance/DataBaseSettings.h"
#include "game/config/remote/MapModel.h"
#include "game/core/StageIDs.h"
#include "game/core/pools/Decal.h"
#include "game/core/settings/Layers.h"
#include "game/save/DatabaseLocation.h"
#include "game/ui/languages/LocalizationSettings.h"
#include "game/world/land/BiomSettings.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;
using core::StageIDs;

TEST(Places, HaveOneNameInAllThatBelongsToThem)
{
    // LackNothing takes a scene by the number of its stage, so a stage without a scene would shift
    // or overrun that list.
    EXPECT_EQ(SceneNames().size(), EnumNames<StageIDs>().size()) << "the list of scenes is that of the stages";
    // Document paths, text keys and meshes go by the hyphened name, while sounds keep the spelling
    // of the enumerator, digits included.
    EXPECT_EQ(core::PlaceName(StageIDs::GasStation), "gas-station");
    EXPECT_EQ(core::PlaceSound(StageIDs::GasStation), "Global_Scene_GasStation");
    EXPECT_EQ(core::PlaceSound(StageIDs::Forest2), "Global_Scene_Forest2");
}

// Where its mark stands in the country.
static Vector2 MarkOf(const std::string& place)
{
    for (const JsonNode& part : ContentDocuments::Get("/places/country")["children"])
        if (part["name"] == "Places")
            for (const JsonNode& mark : part["children"])
                if (mark["mesh"] == "mark-" + place)
                    return {mark["position"][0].get<float>(), mark["position"][2].get<float>()};
    // Lies so far off that the comparison in LackNothing fails for a place without a mark, where
    // {0, 0} might match a real point.
    return {-1000, 0};
}

// Ways are drawn between the places as they stand on the map, and reckoned between the points of its data: by one scale, or near places would take
// longer than far ones.
TEST(Places, StandOnTheMapWhereItsDataSays)
{
    const std::optional<config::MapModel> map = ReadJson<config::MapModel>(ReadResource("Configs/Map"));
    std::map<std::string, Vector2> shown;                // from home, in units
    // A lambda can't name itself, so it gets itself as an argument to go down into the children.
    auto find = [&](auto& find, const JsonNode& node) -> void {
        if (std::string like = node.value("like", ""); like == "place" || like == "spot")
            shown[node["name"]] = {node["move"][0].get<float>(), node["move"][1].get<float>()};
        if (node.contains("children"))
            for (const JsonNode& child : node["children"])
                find(find, child);
    };
    find(find, ContentDocuments::Get("/places/map"));
    for (const auto& location : map->Locations)
        for (const auto& point : location.Points)
        {
            // A location with several points shows each as a spot with the point's own id. With a
            // single point it goes by the name of the place.
            std::string name = location.Points.size() > 1 ? "spot-" + std::to_string(point.id) : core::PlaceName(StageIDs(location.StageId));
            // Has to stop here: the index below would add a missing name at {0, 0} and measure
            // that instead.
            ASSERT_TRUE(shown.contains(name)) << name;
            Vector2 from = shown[name] - shown["home"];
            // 2.4 units of the map make one of the data, and y runs the other way. A point at {10,
            // 5} belongs at {24, -12} from home, and may be off by less than one unit of the data,
            // which is 2.4 on the map.
            EXPECT_LT(Length(from / 2.4f - Vector2{point.x, -point.y}), 1) << name;
        }
}

TEST(Places, LetNobodyArriveInSomebody)
{
    constexpr float Near = 1.5f;                         // metres
    auto at = [](const JsonNode& place) { return Vector2{place[0].get<float>(), place[2].get<float>()}; };
    int points = 0;
    for (auto [stage, id] : EnumNames<StageIDs>())
    {
        if (id <= StageIDs::Home)
            continue;
        const JsonNode& place = ContentDocuments::Get("/places/" + core::PlaceName(id));
        const std::string like = place.value("like", "");
        // A place that is like a wild has its points of arrival in the document of that wild. The
        // things around them still come from the place's own children.
        for (const JsonNode& ruler : like.starts_with("/wilds/") ? ContentDocuments::Get(like) : place)
            if (ruler.is_object() && ruler.contains("_enterPoints"))
                for (const JsonNode& point : ruler["_enterPoints"])
                    for (const JsonNode& thing : place["children"])
                        if (points++; thing.contains("position"))
                        {
                            EXPECT_GT(Length(at(thing["position"]) - at(point["Point"])), Near) << core::PlaceName(id) << ", " << thing.value("like", "");
                        }
    }
    EXPECT_GT(points, 0);
}

// Hounds and archers see thirteen metres ahead, and hardly anything grows between.
TEST(Places, LetNobodyBeSeenAsHeArrives)
{
    constexpr float Sight = 13;
    int boxes = 0;
    for (const std::string name : {"camp", "cargo", "gas-station", "mine", "settlement"})
        for (const JsonNode& ruler : ContentDocuments::Get("/places/" + name))
            if (ruler.is_object() && ruler.contains("_enterPoints"))
                for (const JsonNode& box : ruler["_enemySpawnAreas"])
                    for (const JsonNode& way : ruler["_enterPoints"])
                    {
                        // The gap along one axis between the way in and the side of the box, or 0
                        // when the way lies within the box's width. With a centre at 20, extents
                        // of 5 and a way at 2 it is 18 - 5 = 13, just too near. Both gaps together
                        // give the distance to the nearest point of the box, leaving height aside.
                        auto apart = [&](int axis) { return std::max(0.f, std::abs(box["center"][axis].get<float>() - way["Point"][axis].get<float>()) - box["extents"][axis].get<float>()); };
                        boxes++;
                        EXPECT_GT(Length(Vector2{apart(0), apart(2)}), Sight) << name << ", " << box.dump();
                    }
    EXPECT_GT(boxes, 0);
}

// Boxes mustn't stand in other things, such as a tent's flap or the end of a table.
TEST(Places, LetBoxesStandFree)
{
    int boxes = 0;
    for (const std::string centre : {"camp", "cargo", "mine", "settlement", "station"})
    {
        SceneObject& things = *LoadObjects("/centres/" + centre);
        for (const SceneObject* box : things.FindPart("Goods")->Children())
        {
            if (!box->Name().starts_with("Chest"))
                continue;
            boxes++;
            // Half a metre up, to measure about the chest's body rather than the ground at its
            // foot.
            const Vector3 middle = box->Position() + Vector3{0, 0.5f, 0};
            // The cast is turned as the chest is and goes just 0.01 upwards, so it finds what
            // overlaps the chest where it stands, not what hangs above it.
            for (const RayHit& hit : BoxCastAll({middle, {0, 1, 0}}, {0.48f, 0.32f, 0.38f}, box->Rotation(), 0.01f, LayerMask::Of(core::Layers::Solid)))
                ADD_FAILURE() << centre << ", " << box->Name() << ": " << hit.collider.Object().Name();
        }
        // Otherwise the colliders of this centre would still be there when the next one is
        // measured.
        DestroyNow(things);
    }
    EXPECT_GT(boxes, 30);
}

// Otherwise the ring lies under the rock, and players don't see what the button is for.
TEST(Places, ShowTheRingRoundWhatIsGathered)
{
    int things = 0;
    for (const std::string wild : {"/wilds/young-wood", "/wilds/old-wood", "/wilds/burnt-wood", "/wilds/stone-waste"})
        for (const auto& [name, part] : ContentDocuments::Get(wild)["parts"].items())
        {
            if (!part.contains("name"))
                continue;
            SceneObject& thing = *LoadObjects(wild + ":" + name);
            const Ref<actors::SelectoinController> ring = thing.GetInChildren<actors::SelectoinController>(true);
            // Parts without a ring or without a mesh are passed over, and don't count as things.
            if (const Ref<MeshRenderer> look = ring ? thing.GetInChildren<MeshRenderer>() : nullptr)
            {
                const Vector3 half = look->Bounds().extents;
                const Ref<core::Decal> mark = LoadObjects("/marks:work-mark")->Get<core::Decal>();
                // Half the projector's width, scaled as the ring is, gives the radius. It has to
                // reach 0.05 beyond the narrower side: for a thing with half widths of 0.6 and 0.9
                // a radius of 0.7 will do, as 0.65 is needed.
                EXPECT_GT(ring->Scale() * mark->Projector()->Size().x / 2, std::min(half.x, half.z) + 0.05f) << wild << ", " << name;
                DestroyNow(mark.Object());
                things++;
            }
            DestroyNow(thing);
        }
    EXPECT_GT(things, 10);
}

// The land hardly ever picks the last template of a list: with a weight of 1 it never comes.
TEST(Places, MayHaveAllThatTheirLandLists)
{
    // Enough to make a false alarm unlikely: a template with a share of 1 in 50 is missed by all
    // of them about twice in a billion runs.
    constexpr int Draws = 1000;
    int lists = 0;
    auto look = [&](auto& look, const std::string& path, const JsonNode& node) -> void {
        if (!node.is_structured())
            return;
        for (const JsonNode& inner : node)
            look(look, path, inner);
        if (!node.is_object() || !node.contains("TypeToPrefabArray"))
            return;
        lists++;
        // The type is just a key here. The list is the only one in the land below, and is asked
        // for by the same type.
        world::BiomPrefabProperties list{world::EnviropmentObjectType::Tree, {}};
        // Starts with all names and loses those that are drawn. A template that is listed twice is
        // found when either entry comes.
        std::set<std::string> never;
        for (const JsonNode& each : node["TypeToPrefabArray"])
        {
            const std::string name = each["Prefab"];
            // The key is spelt this way in the data, and an entry without it weighs 1.
            list.TypeToPrefabArray.push_back({Create(name), each.value("Weigth", 1)});
            never.insert(name);
        }
        world::BiomSettings land;
        land._prefabs = {list};
        for (int i = 0; i < Draws; i++)
            never.erase(land.GetRandomPrefabName(list.ObjectType));
        for (const std::string& name : never)
            ADD_FAILURE() << path << ": " << name << " never comes. The last template of a list needs a weight of at least 2";
        // The templates were created for this list, and the draws above need them until now.
        for (const world::PrefabProperty& each : list.TypeToPrefabArray)
            DestroyNow(*each.Prefab);
    };
    for (const std::string& path : ContentDocuments::Paths())
        look(look, path, ContentDocuments::Get(path));
    EXPECT_GT(lists, 20);
}

// Says what a new place still lacks.
TEST(Places, LackNothing)
{
    std::set<int> inhabited;
    for (const config::LocationSpawnModel& spawns : Settings<config::DataBaseSettings>("/data")->dataBase().LocationSpawns)
        inhabited.insert(spawns.id);
    const std::optional<config::MapModel> map = ReadJson<config::MapModel>(ReadResource("Configs/Map"));
    ASSERT_TRUE(map);
    std::shared_ptr<const ui::LocalizationData> texts = Settings<ui::LocalizationSettings>("/languages")->GetLocalization(ui::SystemLanguage::English);
    for (auto [stage, id] : EnumNames<StageIDs>())
    {
        if (id < StageIDs::Home)
            continue;
        std::string place = core::PlaceName(id);
        EXPECT_TRUE(std::filesystem::exists("content/" + SceneNames()[size_t(id)] + ".json")) << place << " has no scene";
        // Night needs a scene and nothing else of what follows.
        if (id == StageIDs::Night)
            continue;
        // Looks for the enumerator's name, not its number, so both enums must spell it alike.
        EXPECT_TRUE(ParseEnum<save::DatabaseLocation>(stage)) << place << " has no number in saves";
        for (const char* text : {".name", ".description", ".advice"})
            EXPECT_TRUE(texts->Find("place." + place + text)) << place << text;
        auto onMap = std::find_if(map->Locations.begin(), map->Locations.end(), [&](const auto& location) { return location.StageId == int(id); });
        // Ends the whole test, as the lines below read the location. Places after this one aren't
        // looked at until it is on the map.
        ASSERT_NE(onMap, map->Locations.end()) << place << " isn't on the map";
        if (id == StageIDs::Home)
            continue;
        // Either will do: a timer above 0, or a text that tells what the place has.
        EXPECT_TRUE(onMap->OpenTimer > 0 || texts->Find("place." + place + ".has")) << "tasks can't lead to " << place;
        EXPECT_TRUE(std::filesystem::exists("build/made/models/mark-" + place + ".mesh")) << place << " has no mark on the map";
        Vector2 mark = MarkOf(place);
        // One unit of the country is ten of the map's data, so a point at {35, 20} needs a mark at
        // x 3.5 and z 2. Unlike on the drawn map, y isn't turned round here. One matching point is
        // enough where a location has several.
        EXPECT_TRUE(std::any_of(onMap->Points.begin(), onMap->Points.end(), [&](const auto& point) { return Length(Vector2{point.x / 10, point.y / 10} - mark) < 0.01f; }))
            << place << " stands elsewhere in the country than on the map";
        // Spawns are listed under 140000 plus the number of the stage. The map must name enemies
        // as well, as neither list follows from the other.
        EXPECT_TRUE(inhabited.contains(140000 + int(id)) && !onMap->Enemies.empty()) << "nobody lives in " << place;
    }
}
