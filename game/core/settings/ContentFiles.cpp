#include "engine/object/ContentFiles.h"
#include "engine/object/Content.h"
#include "engine/object/Layers.h"
#include "game/core/settings/Layers.h"

// What the engine must know of this game's content. The game's own texts come from its service; the playground's scenes run without any.
namespace core {

static const bool told = [] {
    engine::TheContentFiles() = {.scenes = "/scenes", .controls = "/input", .sounds = "/sounds", .texts = "/playground/texts", .palette = "/palette", .look = "/look"};
    engine::AddKit("/widgets");
    engine::NameLayers({{"ground", Layers::Ground}, {"solid", Layers::Solid}, {"gate", Layers::Gate}, {"body", Layers::Body}, {"noise", Layers::Noise}, {"person", Layers::Person}, {"ear", Layers::Ear},
                        {"brick", Layers::Brick}, {"prey", Layers::Prey}, {"unbuilt", Layers::Unbuilt}, {"attention", Layers::Attention}, {"hand", Layers::Hand}});
    return true;
}();

}
