#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/ui/UIPool.h"

namespace windows {

// The card that describes an item during a long press. Its template in the CommonUIPool is called "ItemInfo".
class ItemInfoPopup : public ui::CommonUIPoolObject
{
public:
    static constexpr float PositionOffset = 5;                   // the distance between the card and the touched widget, in canvas units

    // `content` comes from ItemDescriptionHelper::GetItemDescription.
    void Set(const std::string& name, const std::string& content, const std::string& durability, Color titleColor);
    void SetParent(SceneObject& parent) { Object().SetParent(&parent); }
    void Enable() { Object().SetActive(true); }
    void Disable() { Object().SetActive(false); }
    // Activates the card and calculates its size.
    void RebuildLayouts();
    // Places the card beside a widget of this size, and inside of the canvas. `viewportPosition` is the middle of the widget, 0…1.
    void SetPosition(Vector2 viewportPosition, Vector2 rectsize);

    Ref<Rect> rectTransform;
    Ref<Label> nameText, contentText, durabilityText;
    Ref<Label> numbersText;                                      // the numbers out of `content`, which stand below the rule
    Ref<SceneObject> rule;
    Ref<Plate> frame;                                            // in the colour of the name
};

}
