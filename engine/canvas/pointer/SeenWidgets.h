#pragma once
#include "engine/canvas/drawing/Area.h"
#include "engine/object/SceneObject.h"

// The widgets as a player sees them, for scripts and tests.
namespace engine {

struct SeenWidget
{
    std::string path;                            // the names of its object and those above it: "Inventory/title-bar/btnClose"
    std::string_view kind;                       // "Button", "Label" …
    std::string text;                            // that it shows
    Ref<SceneObject> object;
    Area area;                                   // what is seen of it, in pixels
};
// Everything in view that has a name or a text, in the order in which it is drawn.
std::vector<SeenWidget> SeenWidgets();
// The one whose path ends so, or whose text it is; "btnTake#2" is the second of several. Throws, saying what there is instead.
SeenWidget FindWidget(std::string_view name);
// Its middle, where a finger can reach it. Throws when something else lies over it.
Vector2 TouchPoint(const SeenWidget& widget);
// One line a widget: path, kind, text.
std::string ListWidgets();

}
