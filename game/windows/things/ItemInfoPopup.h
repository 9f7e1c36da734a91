#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/ui/UIPool.h"

namespace windows {

// The card that tells about a thing while a finger rests on it. The pool of the world has it as "ItemInfo".
class ItemInfoPopup : public ui::CommonUIPoolObject
{
public:
    static constexpr float PositionOffset = 5;                   // between the card and what is touched

    // `content`: what ItemDescriptionHelper says of it.
    void Set(const std::string& name, const std::string& content, const std::string& durability, Color titleColor);
    void SetParent(SceneObject& parent) { Object().SetParent(&parent); }
    void Enable() { Object().SetActive(true); }
    void Disable() { Object().SetActive(false); }
    // Switches it on and gives it its final size.
    void RebuildLayouts();
    // Beside a widget of that size, whose middle is there on the screen (0…1), and within the canvas.
    void SetPosition(Vector2 viewportPosition, Vector2 rectsize);

    Ref<Rect> rectTransform;
    Ref<Label> nameText, contentText, durabilityText;
    Ref<Label> numbersText;                                      // the content's numbers, below a line
    Ref<SceneObject> rule;
    Ref<Plate> frame;                                            // in the colour of the name
};

}
