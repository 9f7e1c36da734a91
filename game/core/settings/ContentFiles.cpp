#include "engine/object/ContentFiles.h"
#include "engine/object/Content.h"
#include "engine/object/Layers.h"
#include "game/core/settings/Layers.h"

// Tells the engine where this game's content is. The file of texts is the playground's; the game's own texts are loaded by ui::Localization.
namespace core {

static const bool told = [] {
    engine::TheContentFiles() = {.scenes = "/scenes", .controls = "/input", .sounds = "/sounds", .texts = "/playground/texts", .palette = "/palette", .look = "/look"};
    engine::AddKit("/widgets");
    engine::NameLayers({{"ground", Layers::Ground}, {"solid", Layers::Solid}, {"gate", Layers::Gate}, {"body", Layers::Body}, {"noise", Layers::Noise}, {"person", Layers::Person}, {"ear", Layers::Ear},
                        {"brick", Layers::Brick}, {"prey", Layers::Prey}, {"unbuilt", Layers::Unbuilt}, {"attention", Layers::Attention}, {"hand", Layers::Hand}});
    return true;
}();

}
