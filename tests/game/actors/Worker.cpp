/*
 * Makes the things that tests set around the player. A table maps each name to a piece of JSON,
 * and Put wraps that piece into an object, loads it beneath the fixture's place and moves it to
 * its spot. A name the table lacks is taken for a plant and goes to Plant, which draws from the
 * pool. The small classes at the top are registered as components so that the JSON can name them.
 */
#include "tests/game/actors/Worker.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/interaction/ThingElements.h"
#include "game/player/containers/ContainerModel.h"

namespace actors {

namespace {
template<class T> class Wide : public T
{
    bool IsSelectable() const override { return true; }
    // T is a template parameter, so Object() is only found in the base through "this->"; without
    // it the name wouldn't compile.
    Ref<SceneObject> Transform() const override { return this->Object(); }
};
class WideThing : public Wide<PlayerTargetWork> {};
class DeadThing : public Wide<PlayerTargetEnemyCorp> {};
class KnownBox : public ContainerInteractionControllerBase
{
    bool IsKnown() const override { return true; }
};
// A box whose content is what the player carries.
class FilledBox : public LootContainerInteractionController
{
    // The base runs first, and then its model is replaced by one that refers to the player's
    // pockets by their UUID. The box gets no content of its own, and the player must exist before
    // the box is loaded.
    void Created() override
    {
        LootContainerInteractionController::Created();
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        model->AddElement(std::make_shared<interaction::PermanentContainerInteractionModelElement>(player::Living::Player().Inventory().Pockets().UUID(), ""));
        SetModelContainer(model);
    }
};
}
COMPONENT(WideThing)
COMPONENT(DeadThing)
COMPONENT(KnownBox)
COMPONENT(FilledBox)

static const std::string Small = R"("layer": "solid", "SphereCollider": { "_radius": 0.4 })", Tall = R"("layer": "solid", "CapsuleCollider": { "_center": [0, 1, 0], "_radius": 0.4, "_height": 2.4 })";
// The values have no outer braces, because Put adds the name and the braces. Small and Tall are
// defined above in the same source file, so they are ready when this map is built from them.
static const std::map<std::string, std::string> Kinds{
    {"Foe", R"("layer": "body", "CapsuleCollider": { "_center": [0, 1, 0], "_height": 2, "_radius": 0.4 }, "TrapInteractionController": {}, "EnemyTargetCircleShaped": { "_tag": "Enemy", "_lookAtTransform": "Heart" },
        "children": [ { "name": "Heart", "position": [0, 1, 0] } ])"},
    {"Dead hare", Small + R"(, "ContainerInteractionControllerBase": {}, "DeadThing": {})"},
    {"New box", Small + R"(, "ContainerInteractionControllerBase": {}, "WideThing": {})"},
    {"Known box", Small + R"(, "KnownBox": {}, "WideThing": {})"},
    {"Filled box", Small + R"(, "FilledBox": {}, "WideThing": {})"},
    {"Emptied box", Small + R"(, "LootContainerInteractionController": {}, "WideThing": {})"},
    {"Box with a lid", Small + R"(, "WideThing": { "_hasLid": true })"},
    {"Trap", Small + R"(, "TrapInteractionController": {}, "WideThing": {})"},
    {"Bench", Small + R"(, "WideThing": {})"},
    {"Long bench", R"("layer": "solid", "BoxCollider": { "_size": [1.7, 1, 0.8] }, "WideThing": {})"},
    {"Lift", R"("layer": "solid", "BoxCollider": { "_size": [3, 2, 3] }, "WideThing": {})"},
    {"Cupboard", R"("layer": "solid", "BoxCollider": { "_size": [0.8, 1.4, 0.8] }, "children": [ { "name": "Inside", "SphereCollider": { "_radius": 0.4 }, "WideThing": {} } ])"},
    {"Wall", R"("layer": "solid", "BoxCollider": { "_size": [12, 2, 0.2] }, "NavigationObstacle": { "_size": [12, 2, 0.2] })"},
    {"Crate", R"("layer": "solid", "BoxCollider": { "_size": [1, 2, 1] })"},
    {"Bush", Tall + R"(, "Rooted": {})"},
    {"Rock", Tall + R"(, "Rooted": { "_isBroad": true })"},
    {"Fallen tree", Tall + R"(, "Rooted": { "_lies": true })"}};

Ref<SceneObject> Worker::Put(const Thing& thing)
{
    // The name is a plain char pointer, so the string_view makes this compare the text and not the
    // addresses.
    if (thing.name == std::string_view("Nothing"))
        return nullptr;
    const auto kind = Kinds.find(thing.name);
    if (kind == Kinds.end())
        return Plant(thing.name, thing.at)->Transform();
    // Doubled braces come out as single ones: "Crate" becomes { "name": "Crate", "layer": "solid",
    // ... }. The position isn't part of the text and is set afterwards.
    SceneObject& object = *LoadObjectsFrom(Format(R"({{ "name": "{0}", {1} }})", kind->first, kind->second), "thing", place);
    object.SetPosition(thing.at);
    return object;
}

}
