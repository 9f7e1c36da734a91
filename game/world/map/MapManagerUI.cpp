/*
 * Keeps the map's signs readable and the wanted place in view while the map zooms, scrolls and a
 * traveller moves across it. Two means serve this: single signs are shifted out of the way
 * (GiveWayToTask, GiveWayToTraveller, PlaceButton), or the whole map is scrolled until nothing is
 * covered (FreeSigns). Both compare areas in the scroll view's coordinates, which InView supplies.
 * After scrolling, zooming or shifting, canvas->Prepare runs before anything is measured anew. The
 * fields next, aim, button and isFollowed remember what the view is currently meant to show.
 */
#include "game/world/map/MapManagerUI.h"
#include "engine/frame/Clock.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/windows/map/MapWindowController.h"
#include "game/world/map/MapPaths.h"
#include "game/world/map/StageControls.h"

namespace world {

COMPONENT(MapManagerUI, interactPoints, catmullPath, playerTransition, canvas, zoomableScroll, foregroundRockTransform, foregroundMoveFactor, fogTransform, fogMoveFactor)

void MapManagerUI::Show()
{
    // As long as the player has not touched the map, BringIntoView may still zoom and scroll it by
    // itself.
    hasAsked = false;
    Initialize();
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Show(PointManager.get(), BaseStageSettings::EntryOf(point->SettingsBase().stageId));
    BaseMapManager::Show();
    zoomableScroll->OnZoom.Add(this, &MapManagerUI::OnZoom);
    zoomableScroll->OnMove.Add(this, &MapManagerUI::OnScrollValueChanged);
    // Called once by hand, so that the signs have the right size before anyone zooms.
    OnZoom(zoomableScroll->Zoom());
    After(0.1f, this, &MapManagerUI::Open).SetUnscaled();
}
void MapManagerUI::Open()
{
    constexpr float Zoom = 0.8f;                         // home is seen with all places around it
    zoomableScroll->SetZoom(Zoom);
    MoveToPlayer();
    // A place asked for before this moment is brought into view again, because the zoom and move
    // above have just undone it.
    if (aim)
        BringIntoView(*aim);
}
void MapManagerUI::OnPointerDown(Pointer&) { hasAsked = true; }
// The smallest area that holds both.
static Area Around(const Area& a, const Area& b)
{
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Bottom(), b.Bottom()) - y};
}
void MapManagerUI::Update()
{
    GiveWayToTask();
    GiveWayToTraveller();
    constexpr float Speed = 5, Time = 50, WindowsButtons = 110; // the share of what is left, each second; room for the time below him
    // A drag or the end of the journey stops the following until MoveToPlayer or ShowNext starts
    // it again.
    isFollowed = isFollowed && IsOnTheWay() && !zoomableScroll->IsDragged();
    if (!isFollowed)
        return;
    canvas->Prepare();
    const Area view = Part<Rect>(zoomableScroll.Object())->Box(), room = view.Inside(WindowsButtons);
    const Area traveller = InView(*playerTransition->Marker()).Inside(-Time), both = Around(traveller, InView(*next));
    // Traveller and goal are shown together if they fit between the window's buttons, otherwise he
    // alone.
    const Area& shown = both.width <= room.width && both.height <= room.height ? both : traveller;
    // Covers a share of what is left, so it slows down as it arrives: 10 percent in a frame of
    // 0.02 seconds. The clamp keeps a frame longer than 0.2 seconds from overshooting.
    zoomableScroll->ScrollBy((shown.Middle() - Vector2{view.width, view.height} / 2) * Clamp01(Speed * UnscaledDeltaTime()));
}
void MapManagerUI::BringIntoView(Rect& place)
{
    // Kept even if nothing moves now, since Open and FreeSigns read it later.
    aim = place;
    const Ref<BaseStagePoint> point = place.Object().GetInParents<BaseStagePoint>();
    if (hasAsked || IsOnTheWay() || !point)
        return;
    // Only together with the place where he stands, and not when all would become too small for that.
    constexpr float Step = 0.95f, Smallest = 0.7f;
    const Area view = Part<Rect>(zoomableScroll.Object())->Box();
    const float zoom = zoomableScroll->Zoom();
    // Starts with the present zoom and shrinks step by step: from 0.8 it tries 0.8, 0.76 and
    // 0.722, and the next, 0.686, is too small.
    for (float smaller = zoom; smaller >= Smallest; smaller *= Step)
    {
        zoomableScroll->SetZoom(smaller);
        canvas->Prepare();
        const Area both = Around(Whole(*point), Whole(*_currentPoint));
        if (both.width > view.width || both.height > view.height)
            continue;
        zoomableScroll->ScrollBy(both.Middle() - Vector2{view.width, view.height} / 2);
        canvas->Prepare();
        // Measured again, because the scrolling has moved both places.
        if (FreeSigns(Around(Whole(*point), Whole(*_currentPoint))))
            return;
    }
    // No zoom had room for both, so the old one returns and the player's place is shown instead.
    zoomableScroll->SetZoom(zoom);
    MoveToPlayer();
}

Area MapManagerUI::InView(const Rect& part) const
{
    const Rect& view = *Part<Rect>(zoomableScroll.Object());
    // Both ends go through screen coordinates, so the zoom of the map and the scale of the signs
    // are already in the result.
    Vector2 corner = view.FromScreen(part.ToScreen({})), end = view.FromScreen(part.ToScreen({part.Box().width, part.Box().height}));
    return {corner.x, corner.y, end.x - corner.x, end.y - corner.y};
}
std::vector<const Rect*> MapManagerUI::Signs() const
{
    std::vector<const Rect*> signs;
    for (const Ref<BaseStagePoint>& point : interactPoints)
        for (const Rect* sign : point->ControlsBase().canvas->Parts())
            signs.push_back(sign);
    return signs;
}
static Ref<Rect> Task()
{
    const Ref<ui::NotificationManager> messages = ui::NotificationManager::Instance();
    // The first message in the queue, or null when there is no manager, no queue or no message.
    return messages && messages->_queueUI ? messages->_queueUI->first : nullptr;
}
std::vector<const Rect*> MapManagerUI::Taken() const
{
    std::vector<const Rect*> taken = Signs();
    if (_viewConfig)                                     // the map may be there a moment longer than its window
        for (const Ref<Rect>& button : _viewConfig->Buttons)
            if (button)
                taken.push_back(button.Get());
    if (const Ref<Rect> task = Task())
        taken.push_back(task.Get());
    return taken;
}
Area MapManagerUI::Whole(const BaseStagePoint& point) const
{
    Area whole;
    // A width of 0 means that nothing was added yet; joining with the empty area would stretch the
    // result to the corner of the view. A place without signs yields an empty area.
    for (const Rect* sign : point.ControlsBase().canvas->Parts())
        whole = whole.width > 0 ? Around(whole, InView(*sign)) : InView(*sign);
    return whole;
}
// Moves all signs of a place together, by the shortest way that clears the message. The shift is
// set anew each time, also to zero, so the signs return once the message is gone.
void MapManagerUI::GiveWayToTask()
{
    constexpr float Farthest = 90, Gap = 8;              // from there on they would be taken for another place's
    const Ref<Rect> task = Task();
    const Area words = task ? InView(*task).Inside(-Gap) : Area{};
    auto areCovering = [](const Area& one, const Area& other) { return Overlap(one, other).width > 0 && Overlap(one, other).height > 0; };
    for (const Ref<BaseStagePoint>& point : interactPoints)
    {
        Rect& signs = *point->ControlsBase().canvas;
        const Area corner = InView(signs);
        // Where a sign would lie if its place were shifted by way, worked out from the boxes and
        // not from where it is shown, so that the last shift does not count. OnZoom cancels the
        // zoom for the signs, so the offsets add up unscaled.
        auto place = [&](const Rect& sign, Vector2 way) { return Area{corner.x + sign.Box().x + way.x, corner.y + sign.Box().y + way.y, sign.Box().width, sign.Box().height}; };
        auto isCovered = [&](const Rect* sign) { return areCovering(place(*sign, {}), words); };
        Vector2 aside;
        if (task && std::ranges::any_of(signs.Parts(), isCovered))
        {
            Area all;
            for (const Rect* sign : signs.Parts())
                all = all.width > 0 ? Around(all, place(*sign, {})) : place(*sign, {});
            // Just far enough to clear the message: signs that begin at 200 beside words that end
            // at 260 go 60 to the right.
            const Vector2 right{words.Right() - all.x, 0}, down{0, words.Bottom() - all.y};
            auto isFree = [&](Vector2 way) {
                const Area there{all.x + way.x, all.y + way.y, all.width, all.height};
                // Other places count where they are shown now, including a shift they already got
                // in this round.
                return Length(way) <= Farthest && std::ranges::none_of(interactPoints, [&](const Ref<BaseStagePoint>& other) {
                    return other != point && std::ranges::any_of(other->ControlsBase().canvas->Parts(), [&](const Rect* sign) { return areCovering(there, InView(*sign)); });
                });
            };
            // The shorter way wins, the right one on a tie. If neither is free, the signs stay
            // where they are.
            aside = isFree(right) && (right.x <= down.y || !isFree(down)) ? right : isFree(down) ? down : Vector2{};
        }
        signs.SetContentShift(aside);
        for (SceneObject* part : signs.Object().Children())
            if (Rect* sign = Part<Rect>(*part))
                sign->SetOpacity(task && areCovering(place(*sign, aside), InView(*task)) ? 0 : 1);
    }
}
// Shifts the name plates that the traveller would cover, each on its own, and sets them back as
// soon as he has passed.
void MapManagerUI::GiveWayToTraveller()
{
    constexpr float Gap = 4;
    Area he;
    if (IsOnTheWay())
        for (SceneObject* part : playerTransition->Marker().Object().Children())
            if (const Rect* sign = part->IsActive() ? Part<Rect>(*part) : nullptr)
                he = he.width > 0 ? Around(he, InView(*sign)) : InView(*sign);
    he = he.Inside(-Gap);
    for (const Ref<BaseStagePoint>& point : interactPoints)
        for (const Ref<SceneObject>& plate : {point->ControlsBase().objectCommon, point->ControlsBase().objectLock})
        {
            Rect& name = *Part<Rect>(*plate);
            // The plate's own place comes from the boxes and not from InView(name). With the
            // present shift included, a plate that had moved away would seem free, return, and be
            // covered again.
            const Area signs = InView(*point->ControlsBase().canvas), own{signs.x + name.Box().x, signs.y + name.Box().y, name.Box().width, name.Box().height};
            const Area both = IsOnTheWay() && plate->IsActive() ? Overlap(own, he) : Area{};
            if (both.width <= 0 || both.height <= 0)
            {
                name.SetShift({});
                continue;
            }
            auto isFree = [&](Vector2 way) {
                const Area there{own.x + way.x, own.y + way.y, own.width, own.height};
                auto isCovered = [&](SceneObject* part) {
                    const Rect* sign = part->IsActive() ? Part<Rect>(*part) : nullptr;
                    // The plate may cover itself, but no other active sign, not even one of its
                    // own place.
                    const Area covered = sign && sign != &name ? Overlap(there, InView(*sign)) : Area{};
                    return covered.width > 0 && covered.height > 0;
                };
                return std::ranges::none_of(interactPoints, [&](const Ref<BaseStagePoint>& other) { return std::ranges::any_of(other->ControlsBase().canvas.Object().Children(), isCovered); });
            };
            // Up, down, left and right, each just far enough to clear him. Sorted by length, so
            // the first free one is also the shortest.
            std::array ways{Vector2{0, he.y - own.Bottom()}, Vector2{0, he.Bottom() - own.y}, Vector2{he.x - own.Right(), 0}, Vector2{he.Right() - own.x, 0}};
            std::ranges::sort(ways, {}, [](Vector2 way) { return SquaredLength(way); });
            const auto way = std::ranges::find_if(ways, isFree);
            // With no free way the plate stays where it belongs, under the traveller.
            name.SetShift(way != ways.end() ? *way : Vector2{});
        }
}
bool MapManagerUI::FreeSigns(const Area& shown)
{
    const Ref<Rect> task = Task();
    // Tries first to keep clear of the message as well, and settles for the window's buttons alone
    // if that fails. False means that neither worked and the map was not scrolled.
    return (task && FreeSigns(shown, task)) || FreeSigns(shown, nullptr);
}
// Tries scroll steps on a grid and takes a short one after which shown is wholly in view and no
// sign lies under a button.
bool MapManagerUI::FreeSigns(const Area& shown, const Ref<Rect>& task)
{
    constexpr float Step = 24, Farthest = 240, Near = 150, Gap = 8;
    constexpr Vector2 Arrow{56, 86};                     // a task's may point at the button from below
    std::vector<Area> buttons, signs, places;
    for (const Ref<Rect>& button : _viewConfig->Buttons)
        buttons.push_back(InView(*button).Inside(-Gap));
    if (task)
        buttons.push_back(InView(*task).Inside(-Gap));
    for (const Rect* sign : Signs())
        signs.push_back(InView(*sign));
    const Area entry = next ? InView(*next) : Area{}, arrow{entry.Middle().x - Arrow.x / 2, entry.Bottom(), Arrow.x, Arrow.y};
    // The arrow's room counts only if the view is meant for next: no aim is set, or it belongs to
    // the same place.
    const bool isPointedAt = next && (!aim || aim.Object().GetInParents<BaseStagePoint>() == next.Object().GetInParents<BaseStagePoint>());
    if (isPointedAt)
        signs.push_back(arrow);
    size_t home = 0;
    for (const Ref<BaseStagePoint>& point : interactPoints)
    {
        if (point->ControlsBase().canvas->Parts().empty())
            continue;
        if (point->SettingsBase().stageId == core::StageIDs::Home)
            home = places.size();
        // Places without signs are skipped, so home is an index into places and not into
        // interactPoints.
        places.push_back(Whole(*point));
    }
    const Area view = Part<Rect>(zoomableScroll.Object())->Box();

    auto fits = [&](Vector2 way) {
        // Scrolling one way moves the map's contents the other way, hence the minus.
        auto moved = [way](Area area) { return Area{area.x - way.x, area.y - way.y, area.width, area.height}; };
        auto isCovered = [&](const Area& sign) {
            return std::any_of(buttons.begin(), buttons.end(), [&](const Area& button) { return Overlap(moved(sign), button).width * Overlap(moved(sign), button).height > 0; });
        };
        const Area now = moved(shown);
        const bool isSeen = now.x >= 0 && now.y >= 0 && now.Right() <= view.width && now.Bottom() <= view.height;
        // The arrow must not run past the lower edge while the button above it can be seen.
        const bool isArrowCut = isPointedAt && moved(entry).y < view.height && moved(arrow).Bottom() > view.height;
        return isSeen && !isArrowCut && std::none_of(signs.begin(), signs.end(), isCovered);
    };
    // Position().y counts from the bottom, so it is turned round to measure from the top like the
    // steps.
    const Vector2 range = zoomableScroll->Range(), at{zoomableScroll->Position().x * range.x, (1 - zoomableScroll->Position().y) * range.y};
    std::vector<Vector2> ways;
    for (float x = -Farthest; x <= Farthest; x += Step)
        for (float y = -Farthest; y <= Farthest; y += Step)
            if (at.x + x >= 0 && at.x + x <= range.x && at.y + y >= 0 && at.y + y <= range.y)
                ways.push_back({x, y});
    // Shortest first; staying put is among them, so a view that already fits does not move.
    std::ranges::sort(ways, {}, [](Vector2 way) { return SquaredLength(way); });
    auto sight = [&](Vector2 way) {
        int whole = 0;
        for (const Area& place : places)
        {
            const Area now{place.x - way.x, place.y - way.y, place.width, place.height}, seen = Overlap(now, {0, 0, view.width, view.height});
            if (seen.width <= 0 || seen.height <= 0)
                continue;
            const bool isCut = seen.width < now.width || seen.height < now.height;
            // A whole place counts 1, a cut one -1, and a cut home as much as all places together.
            // Of five places, three whole ones and a cut home give 3 - 5 = -2. Places out of view
            // count nothing.
            whole += !isCut ? 1 : &place == &places[home] ? -int(places.size()) : -1;
        }
        return whole;
    };
    auto way = std::ranges::find_if(ways, fits);
    int best = way == ways.end() ? 0 : sight(*way);
    // Within Near, a longer way is taken only if it shows strictly more, so equal sights keep the
    // shorter one. Without a first hit the loop does not run.
    for (auto other = way; other != ways.end() && Length(*other) <= Near; ++other)
        if (const int whole = sight(*other); whole > best && fits(*other))
            best = whole, way = other;
    if (way != ways.end())
        zoomableScroll->ScrollBy(*way);
    return way != ways.end();
}

void MapManagerUI::Subscribe()
{
    BaseMapManager::Subscribe();
    OnLocationShowClick = {this, [this](BaseStagePoint& point) {
        hasAsked = true;
        MoveToPosition(*Part<Rect>(point.Object()));
    }};
}
void MapManagerUI::Unsubscribe()
{
    BaseMapManager::Unsubscribe();
    // These two handlers were added by Show, not by Subscribe.
    zoomableScroll->OnZoom.Remove(this, &MapManagerUI::OnZoom);
    zoomableScroll->OnMove.Remove(this, &MapManagerUI::OnScrollValueChanged);
    OnLocationShowClick = {};
}

void MapManagerUI::OnZoom(float value)
{
    foregroundRockTransform->SetScale(value);
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->ControlsBase().canvas->SetScale(1 / value); // thumbs stay as wide as they are
    playerTransition->Marker()->SetScale(1 / value);
    // The signs keep their size while the places move closer together or apart, so the button may
    // need another side.
    PlaceButton();
    OnScrollValueChanged();
}
void MapManagerUI::OnScrollValueChanged()
{
    float near = zoomableScroll->ZoomNormalized();
    Vector2 at = zoomableScroll->Position();
    // The shift grows with the zoom, and at a ZoomNormalized of 0 both layers rest. Different
    // factors let rock and fog slide at different speeds, which gives depth.
    foregroundRockTransform->SetShift({-near * at.x * foregroundMoveFactor.x, 1.35f * near * at.y * foregroundMoveFactor.y});
    fogTransform->SetShift({-near * at.x * fogMoveFactor.x, near * at.y * fogMoveFactor.y});
}

void MapManagerUI::MoveToPosition(Rect& part)
{
    // Whoever wants to follow has to set this again after the call, as MoveToPlayer does.
    isFollowed = false;
    canvas->Prepare();
    Rect &content = *zoomableScroll->Content(), &view = *Part<Rect>(zoomableScroll.Object());
    Vector2 middle = content.FromScreen(part.ToScreen(Vector2{part.Box().width, part.Box().height} / 2)) * zoomableScroll->Zoom();
    // The scroll position that puts a point in the middle of the view: at 500, with 400 seen of
    // 1200, it is 300 / 800 = 0.375. Near the edges it clamps, and contents smaller than the view
    // give 0.
    auto share = [](float at, float seen, float all) { return all > seen ? Clamp01((at - seen / 2) / (all - seen)) : 0; };
    float zoom = zoomableScroll->Zoom();
    zoomableScroll->SetPosition({share(middle.x, view.Box().width, content.Box().width * zoom), 1 - share(middle.y, view.Box().height, content.Box().height * zoom)});
    canvas->Prepare();
    // Centred first, then scrolled a little further if signs lie under the buttons.
    FreeSigns(InView(part));
}
// Before the signs of all other places, and as far into view as the window's own buttons leave room.
void MapManagerUI::ShowNext(BaseStagePoint& point)
{
    constexpr float WindowsButtons = 110;
    int front = 0;
    for (const Ref<BaseStagePoint>& each : interactPoints)
        front = std::max(front, each.Object().Index());
    point.Object().SetIndex(front);
    const BaseStageControls& controls = point.ControlsBase();
    const bool canEnter = controls.btnEnter.Object().ActiveSelf(), canRun = controls.btnRun.Object().ActiveSelf();
    // The button to enter comes first, then the one to run, and without either the place itself.
    next = Part<Rect>(canEnter ? controls.btnEnter.Object() : canRun ? controls.btnRun.Object() : point.Object());
    // Only the run button may change sides; without it PlaceButton does nothing.
    button = canRun && !canEnter ? next : nullptr;
    PlaceButton();
    isFollowed = IsOnTheWay();
    // On a journey Update moves the view, so the scrolling below would work against it.
    if (isFollowed)
        return;
    zoomableScroll->Show(*next, WindowsButtons);
    canvas->Prepare();
    const Area all = Around(Whole(point), InView(*next)), view = Part<Rect>(zoomableScroll.Object())->Box();
    const Ref<Rect> task = Task();
    const Area below = task ? Overlap(all, InView(*task)) : Area();
    // If the message covers the place and no scrolling clears it, the view goes back to the
    // player.
    if (below.width > 0 && below.height > 0 && !FreeSigns(all, task))
        return MoveToPlayer();
    if (FreeSigns(all))                                  // its pin, too
        return;
    // At the map's edge another place's sign may lie below a button, but this one is seen.
    if (all.width <= view.width && all.height <= view.height)
        zoomableScroll->ScrollBy({std::min(all.x, 0.f) + std::max(all.Right() - view.width, 0.f), std::min(all.y, 0.f) + std::max(all.Bottom() - view.height, 0.f)});
    else
        FreeSigns(InView(*next));
}
void MapManagerUI::PlaceButton()
{
    constexpr float Room = 40, Gap = 12;
    if (!button)
        return;
    // Taken back first, since the measuring below must start from the button's own place.
    button->SetShift({});
    canvas->Prepare();
    const BaseStageControls& own = button->Object().GetInParents<BaseStagePoint>()->ControlsBase();
    const Area below = InView(*button), name = InView(*Part<Rect>(*own.objectCommon));
    // Brings the button level with the name when it moves beside it.
    const float down = name.Middle().y - below.Middle().y;
    auto isFree = [&](Vector2 shift) {
        const Area there = Area{below.x + shift.x, below.y + shift.y, below.width, below.height}.Inside(-Room);
        return std::ranges::none_of(interactPoints, [&](const Ref<BaseStagePoint>& point) {
            // Signs of its own place do not count as obstacles.
            return &point->ControlsBase() != &own && std::ranges::any_of(point->ControlsBase().canvas->Parts(), [&](const Rect* sign) {
                const Area covered = Overlap(there, InView(*sign));
                return covered.width > 0 && covered.height > 0;
            });
        });
    };
    // Its own place first, then right of the name, then left. With the name ending at 300 and the
    // button beginning at 250, right means 300 + 12 - 250 = 62. If none is free, the shift stays
    // at zero.
    for (Vector2 shift : {Vector2{}, Vector2{name.Right() + Gap - below.x, down}, Vector2{name.x - Gap - below.Right(), down}})
        if (isFree(shift))
            return button->SetShift(shift);
}
// A click goes to the nearest place within reach, so one need not hit a sign exactly; a click too
// far from all of them does nothing.
void MapManagerUI::OnPointerClick(Pointer& pointer)
{
    constexpr Vector2 reach{110, 100};                   // from the middle of pin, picture and name
    Ref<BaseStagePoint> nearest;
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<BaseStagePoint>& point : interactPoints)
    {
        const BaseStageControls& controls = point->ControlsBase();
        if (!controls.canvas.Object().IsActive())
            continue;
        // Measured in the canvas's own units, so the reach stays the same on the screen at any
        // zoom.
        const Vector2 miss = controls.canvas->FromScreen(pointer.screen) - Vector2{controls.canvas->Box().width / 2, 90};
        if (std::abs(miss.x) < reach.x && std::abs(miss.y) < reach.y && Length(miss) < least)
            least = Length(miss), nearest = point;
    }
    if (nearest)
        nearest->ControlsBase().Click();
}

void MapManagerUI::MoveToPlayer()
{
    MoveToPosition(IsOnTheWay() ? *playerTransition->Marker() : *Part<Rect>(_currentPoint.Object()));
    // Has to come last, because MoveToPosition switches the following off.
    isFollowed = IsOnTheWay();
}
// Whoever looks there already would notice nothing, so its signs hop.
void MapManagerUI::OnDestinationClick()
{
    constexpr float Height = 40, Time = 0.14f;
    MoveToPosition(*Part<Rect>(_destinationPoint.Object()));
    Animate(_destinationPoint->ControlsBase().canvas, &Rect::SetShift, {}, Vector2{0, -Height}, Time).SetEase(Ease::Out).SetRepeats(3, true).SetUnscaled();
}
void MapManagerUI::OnPlayerClick()
{
    // On the way the view returns to the traveller and follows him; otherwise it goes to the
    // destination.
    if (IsOnTheWay())
        MoveToPlayer();
    else
        OnDestinationClick();
}

}
