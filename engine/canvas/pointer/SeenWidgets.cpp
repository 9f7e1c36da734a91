/*
 * Walks the tree of each canvas and turns its rects into a flat list of names, kinds, texts and
 * pixel areas, cut to what their clipping ancestors let through. FindWidget and ListWidgets build
 * this list anew on each call, so a SeenWidget holds the state of that moment and its area goes
 * stale when the layout moves. TouchPoint takes such a result and checks it against the widgets
 * that really lie under its middle.
 */
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Label.h"

namespace engine {

// The kind that names a widget. What it does counts more than what it draws: a button with a plate is a "Button".
static std::string_view KindOf(SceneObject& object)
{
    // Stays for an object that has no component besides its Rect.
    std::string_view kind = "Rect";
    for (Component* component : object.Components())
    {
        if (dynamic_cast<Rect*>(component)) continue;
        // A component that isn't a Graphic, or that takes presses, decides the kind at once. A
        // plain Graphic is only remembered, so a later component can still replace it.
        if (!dynamic_cast<Graphic*>(component) || dynamic_cast<IPress*>(component)) return component->ClassName();
        kind = component->ClassName();
    }
    return kind;
}
static std::string TextOf(SceneObject& object)
{
    if (auto* label = Part<Label>(object)) return label->PlainText();
    if (auto* field = Part<InputField>(object)) return field->Text();
    return {};
}
static void Collect(Rect& rect, const std::string& above, Area clip, std::vector<SeenWidget>& to)
{
    // Leaves before the parts are visited, so everything below an invisible rect is skipped too.
    if (rect.Opacity() <= 0) return;
    const std::string& name = rect.Object().Name();
    // An object without a name adds nothing to the path: "btnClose" in an unnamed box in
    // "Inventory" becomes "Inventory/btnClose".
    std::string path = name.empty() ? above : above.empty() ? name : above + "/" + name, text = TextOf(rect.Object());
    Area box = rect.Box();
    Vector2 corner = rect.ToScreen({}), end = rect.ToScreen({box.width, box.height});
    Area area = Overlap(clip, {std::min(corner.x, end.x), std::min(corner.y, end.y), std::abs(end.x - corner.x), std::abs(end.y - corner.y)});
    bool seen = area.width >= 1 && area.height >= 1;
    if (seen && (!name.empty() || !text.empty())) to.push_back({path, KindOf(rect.Object()), text, rect.Object(), area});
    // The area was already cut by the old clip, so nested clips can only get smaller. A rect that
    // doesn't clip hands on the clip it was given, as its parts may reach beyond it.
    if (rect.Where().clips) clip = area;
    if (seen || !rect.Where().clips)
        for (Rect* part : rect.Parts()) Collect(*part, path, clip, to);
}
std::vector<SeenWidget> SeenWidgets()
{
    std::vector<SeenWidget> seen;
    std::vector<Ref<Canvas>> canvases = FindAll<Canvas>();
    // Stable, so canvases of equal order stay as FindAll gave them, and "#2" keeps its meaning
    // between calls as long as that does.
    std::stable_sort(canvases.begin(), canvases.end(), [](auto& a, auto& b) { return a->Order() < b->Order(); });
    for (const Ref<Canvas>& canvas : canvases)
    {
        canvas->Prepare();
        if (Rect* root = Part<Rect>(canvas.Object()))
            for (Rect* part : root->Parts()) Collect(*part, "", {0, 0, Canvas::Screen().x, Canvas::Screen().y}, seen);
    }
    return seen;
}
std::string ListWidgets()
{
    std::string list;
    for (const SeenWidget& widget : SeenWidgets())
        list += widget.path + "  " + std::string(widget.kind) + (widget.text.empty() ? "" : "  \"" + widget.text + "\"") + "\n";
    return list;
}

SeenWidget FindWidget(std::string_view name)
{
    std::string_view wanted = name;
    int which = 1;
    // "btnTake#2" gives 2 and "btnTake". When no number follows the last '#', the sign stays part
    // of the wanted name.
    if (size_t hash = name.rfind('#'); hash != name.npos)
        if (std::optional<int> number = ParseInt(name.substr(hash + 1)))
        {
            which = *number;
            wanted = name.substr(0, hash);
        }
    auto matches = [wanted](const SeenWidget& w) {
        if (w.text == wanted) return true;
        // Only whole names match at the front: "title-bar/btnClose" and "btnClose" find
        // "Inventory/title-bar/btnClose", but "Close" doesn't, since the character before it isn't
        // a '/'.
        return w.path.ends_with(wanted) && (w.path.size() == wanted.size() || w.path[w.path.size() - wanted.size() - 1] == '/');
    };
    for (const SeenWidget& widget : SeenWidgets())
        if (matches(widget) && --which == 0) return widget;
    throw std::runtime_error("there is no widget \"" + std::string(name) + "\" in view");
}
Vector2 TouchPoint(const SeenWidget& widget)
{
    Vector2 point = widget.area.Middle();
    std::vector<Rect*> under = WidgetsUnder(point);
    SceneObject* top = under.empty() ? nullptr : &under[0]->Object();
    // Either may contain the other: a button can be covered by its own label, and a label that
    // takes no touches itself lies on its button.
    if (top && (top->IsPartOf(*widget.object) || widget.object->IsPartOf(*top))) return point;
    // Another widget may lie there if both pass the touch on to the same one, such as a button and its label.
    Ref<IClick> taker = Above<IClick>(top);
    if (taker && taker == Above<IClick>(widget.object.Get())) return point;
    throw std::runtime_error("\"" + widget.path + "\" " + (top ? "lies under \"" + top->Path() + "\"" : "takes no touches"));
}

}
