/*
 * Shows a texture or a camera's view on four vertices of its own. The setters only note what to
 * show; LateUpdate fetches a finished picture, follows the place on the screen and passes the
 * vertices on if something differs. A new picture, name or camera thus appears with the next
 * LateUpdate after it is ready.
 */
#include "engine/canvas/widgets/Photo.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include <array>

namespace engine {

COMPONENT(Photo, _picture, _isInFront)

PhotoTask ReadPhoto(const std::string& name)
{
    return PhotoTask([name] {
        std::string file = TextureFile(name);
        return file.empty() ? nullptr : ReadTexture(file);
    });
}

// Also drops a read that is under way or waiting, which would otherwise replace this picture
// later, and lets go of the camera.
void Photo::SetPicture(std::shared_ptr<Texture> value)
{
    picture = std::move(value);
    coming.reset();
    waiting.clear();
    camera = nullptr;
}
void Photo::SetPictureNamed(std::string name)
{
    // The old picture stays until the new one has been read. A name that is still waiting is
    // replaced, so the last one counts.
    waiting = std::move(name);
    if (IsPictureSeen()) coming = ReadPhoto(std::exchange(waiting, ""));
}
void Photo::CatchUp()
{
    if (waiting.empty()) return;
    SetPicture(ReadPhoto(waiting).Wait());
    LateUpdate();
}
void Photo::SetCamera(Ref<Camera> value)
{
    // This clears the camera too, so it must come before the new one is set. The empty `seen`
    // makes LateUpdate create a target.
    SetPicture(nullptr);
    camera = value;
    seen = {};
}

void Photo::Created()
{
    quads = std::make_unique<Quads>();
    quads->depth = _isInFront ? Quads::Depth::InFront : Quads::Depth::Behind;
    quads->vertices.resize(4);
    quads->visible = false;
    if (!_picture.empty()) SetPictureNamed(_picture);
}
void Photo::Disabled()
{
    seen = {};                                   // another photo may use the camera meanwhile
    if (!quads) return;
    quads->visible = false;
    quads->Changed(0, 0);
}

void Photo::LateUpdate()
{
    if (!waiting.empty() && IsPictureSeen()) coming = ReadPhoto(std::exchange(waiting, ""));
    if (coming && coming->IsDone()) SetPicture(coming->Result());
    Rect* rect = Part<Rect>(Object());
    Canvas* canvas = rect ? rect->Canvas() : nullptr;
    if (!canvas) return;
    canvas->Prepare();
    Vector2 from = rect->ToScreen({}), to = rect->ToScreen({rect->Box().width, rect->Box().height});
    Area place{from.x, from.y, to.x - from.x, to.y - from.y}; // in pixels
    // A target is made again only when the rounded size changes, and not for a place smaller than
    // a pixel.
    if (Vector2 size{std::round(place.width), std::round(place.height)}; camera && size != seen && size.x >= 1 && size.y >= 1)
    {
        seen = size;
        camera->SetTarget(std::make_shared<Texture>(int(size.x), int(size.y)));
        picture = camera->Target();
    }
    float opacity = 1;
    // Opacities multiply on the way up: 0.5 within 0.5 gives 0.25.
    for (Rect* above = rect; above; above = above->Above()) opacity *= above->Opacity();
    bool visible = picture && opacity > 0 && place.width > 0 && place.height > 0;

    std::array<QuadVertex, 4> corners{};
    bool covers = false;
    if (visible)
    {
        Vector2 middle = place.Middle() + shift * canvas->Scale(), half = Vector2{place.width, place.height} * (zoom / 2);
        // How much of the picture's width and height is visible, so that it isn't stretched.
        float shape = place.width / place.height, own = float(picture->Width()) / float(picture->Height());
        // A square picture in a place of 200 x 100 has shape 2 and own 1, so its full width and
        // the middle half of its height are visible.
        Vector2 seen{std::min(1.f, shape / own), std::min(1.f, own / shape)};
        uint32_t color = Packed({tint.r * opacity, tint.g * opacity, tint.b * opacity, opacity});
        constexpr std::array<Vector2, 4> ways{Vector2{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
        for (size_t i = 0; i < 4; i++)
        {
            Vector2 at = middle + Vector2{half.x * ways[i].x, half.y * ways[i].y};
            corners[i] = {at.x, at.y, uint16_t((1 + ways[i].x * seen.x) * 32767.5f), uint16_t((1 + ways[i].y * seen.y) * 32767.5f), color};
        }
        Vector2 screen = Canvas::Screen();
        covers = opacity >= 1 && corners[0].x <= 0.5f && corners[0].y <= 0.5f && corners[2].x >= screen.x - 0.5f && corners[2].y >= screen.y - 0.5f;
    }
    // Without a difference the quads stay untouched, so a photo at rest isn't passed on again.
    bool isSame = quads->visible == visible && quads->order == canvas->Order() && quads->coversWorld == covers && quads->atlas == picture;
    if (isSame && !std::memcmp(corners.data(), quads->vertices.data(), sizeof corners)) return;
    std::copy(corners.begin(), corners.end(), quads->vertices.begin());
    quads->visible = visible;
    quads->order = canvas->Order();
    quads->coversWorld = covers;
    quads->atlas = picture;
    quads->Changed();
}

}
