#pragma once
#include "engine/canvas/drawing/Area.h"
#include "engine/object/SceneObject.h"

// Finds the widgets that a player can see, for scripts and tests.
namespace engine {

struct SeenWidget
{
    std::string path;                            // the names of its parents and its own: "Inventory/title-bar/btnClose"
    std::string_view kind;                       // "Button", "Label" …
    std::string text;                            // the text that it shows
    Ref<SceneObject> object;
    Area area;                                   // the visible part of it, in pixels
};
// All visible widgets that have a name or a text: canvas by canvas from the lowest one, in the order of the tree.
std::vector<SeenWidget> SeenWidgets();
// The visible widget whose path ends with this, or whose text it is; "btnTake#2" is the second of several. Throws when there is none.
SeenWidget FindWidget(std::string_view name);
// The point in pixels where a finger can touch it: its middle. Throws when something else lies over that.
Vector2 TouchPoint(const SeenWidget& widget);
// All visible widgets as text, one in a line: path, kind, text.
std::string ListWidgets();

}
