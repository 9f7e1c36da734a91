/*
 * Fills a card with an item's texts and puts it beside the widget that is touched. Set divides the
 * description between two labels and hides the labels that get no text. SetPosition then activates
 * the card and lays it out before it reads the size, so the texts have to be set first for the
 * place to fit them.
 */
#include "game/windows/things/ItemInfoPopup.h"
#include "game/ui/UIManager.h"

namespace windows {

using ui::UIManager;

COMPONENT(ItemInfoPopup, rectTransform, nameText, contentText, durabilityText, numbersText, rule, frame)

static void Show(Label& label, const std::string& text)
{
    label.SetText(text);
    label.Object().SetActive(!text.empty());
}

void ItemInfoPopup::Set(const std::string& name, const std::string& content, const std::string& durability, Color titleColor)
{
    // The last blank line divides: "a\n\nb\n\n5" gives "a\n\nb" above and "5" below. Without one,
    // npos makes substr(0, gap) the whole text.
    size_t gap = content.rfind("\n\n");
    std::string numbers = gap == content.npos ? "" : content.substr(gap + 2);
    nameText->SetText(name);
    nameText->SetColor(titleColor);
    frame->SetLine(titleColor);
    Show(*contentText, content.substr(0, gap));
    Show(*numbersText, numbers);
    Show(*durabilityText, durability);
    rule->SetActive(!numbers.empty());
}

void ItemInfoPopup::RebuildLayouts()
{
    Enable();
    rectTransform->PlaceAt({0, 0, rectTransform->Where().width, 0});
    if (Canvas* canvas = rectTransform->Canvas())
        canvas->Prepare();
}

void ItemInfoPopup::SetPosition(Vector2 viewportPosition, Vector2 rectsize)
{
    RebuildLayouts();
    Vector2 size{rectTransform->Box().width, rectTransform->Box().height}, canvas = UIManager::ScreenSize();
    Vector2 middle = UIManager::ViewportToCanvasPoint(viewportPosition), away = rectsize / 2 + Vector2{PositionOffset, PositionOffset};
    // On a canvas 800 wide with away.x 45, a widget at 300 gets the card at 345; one at 500 gets a
    // card of 200 at 255.
    float left = middle.x < canvas.x / 2 ? middle.x + away.x : middle.x - away.x - size.x;
    float top = middle.y - away.y - size.y;                      // above the widget, but not above the canvas
    rectTransform->PlaceAt({std::min(left, canvas.x - size.x), std::max(top, 0.f), rectTransform->Where().width, 0});
}

}
