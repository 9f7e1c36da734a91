#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/window/Display.h"
#include "engine/window/Fingers.h"
#include <SDL.h>

namespace engine {

// Converts SDL's names of gamepad controls, such as "leftx" and "dpup", to those of content files: "pad left x" and "pad up".
static std::string PadName(std::string name)
{
    if (name.starts_with("dp")) name = name.substr(2);
    if (name.ends_with("x") && name.size() > 1) name.insert(name.size() - 1, " ");
    if (name.ends_with("y") && name.size() > 1) name.insert(name.size() - 1, " ");
    return "pad " + name;
}

static void Key(const SDL_KeyboardEvent& key)
{
    bool down = key.type == SDL_KEYDOWN;
    if (down && FocusedField())
    {
        constexpr std::pair<SDL_Scancode, TypedKey> keys[] = {
            {SDL_SCANCODE_BACKSPACE, TypedKey::Back}, {SDL_SCANCODE_DELETE, TypedKey::Delete}, {SDL_SCANCODE_LEFT, TypedKey::Left}, {SDL_SCANCODE_RIGHT, TypedKey::Right},
            {SDL_SCANCODE_HOME, TypedKey::Start}, {SDL_SCANCODE_END, TypedKey::End}, {SDL_SCANCODE_RETURN, TypedKey::Enter}};
        for (auto [code, typed] : keys)
            if (key.keysym.scancode == code) TypeKey(typed);
        return;                                          // letters come with the event for text
    }
    if (!key.repeat) SetControl("key " + ToLower(SDL_GetScancodeName(key.keysym.scancode)), down);
}

// Lets the system send letters only while the player writes in a field: then phones show their keyboard. When he closes that, he has finished.
// `scale`: pixels in a point.
static void FollowWriting(float scale)
{
    static Ref<InputField> written;
    if (written && written == FocusedField() && !SDL_IsTextInputActive()) EndTyping();
    written = FocusedField();
    if (bool(written) == bool(SDL_IsTextInputActive())) return;
    if (!written) return SDL_StopTextInput();
    if (const Rect* rect = Part<Rect>(written.Object()))
    {
        const Vector2 from = rect->ToScreen({}) / scale, size = rect->ToScreen({rect->Box().width, rect->Box().height}) / scale - from;
        const SDL_Rect place{int(from.x), int(from.y), int(size.x), int(size.y)};
        SDL_SetTextInputRect(&place);                    // phones move the window up when their keyboard would cover this
    }
    SDL_StartTextInput();
}

static void LoseEverything()
{
    ReleaseInput();
    AllFingersLost();
}

// Finds the edges of the screen that a notch or round corners may hide. Only on phones: on a desktop, this would be the task bar, which doesn't lie over the window.
static void FindUnsafeEdges(SDL_Window* window)
{
    std::string_view system = SDL_GetPlatform();
    SDL_Rect all, usable;
    int display = SDL_GetWindowDisplayIndex(window);
    if ((system != "iOS" && system != "Android") || SDL_GetDisplayBounds(display, &all) || SDL_GetDisplayUsableBounds(display, &usable) || all.w <= 0) return;
    float scale = float(ThisDevice().width) / float(all.w);
    ThisDevice().unsafe = {float(usable.x - all.x) * scale, float(usable.y - all.y) * scale, float(all.x + all.w - usable.x - usable.w) * scale, float(all.y + all.h - usable.y - usable.h) * scale};
}
static void FitScreen(SDL_Window* window)
{
    SDL_GL_GetDrawableSize(window, &ThisDevice().width, &ThisDevice().height);
    FindUnsafeEdges(window);
    if (ThisDevice().width > 0 && ThisDevice().height > 0) Canvas::SetScreen(ThisDevice().width, ThisDevice().height);
    PictureChanged();
}

void Display::SetSize(int width, int height)
{
    SDL_Window* window = static_cast<SDL_Window*>(Window());
    SDL_SetWindowSize(window, width, height);
    FitScreen(window);
}

// Updates facts about the device, but not in each frame, since the system takes long for that.
static void AskSystem(SDL_Window* window)
{
    static double next = 0;
    if (UnscaledTime() < next) return;
    next = UnscaledTime() + 30;
    FindUnsafeEdges(window);
    int percent = -1;
    SDL_PowerState power = SDL_GetPowerInfo(nullptr, &percent);
    ThisDevice().charging = power == SDL_POWERSTATE_CHARGING;
    ThisDevice().battery = power == SDL_POWERSTATE_NO_BATTERY ? 1 : float(percent) / 100;
}

bool Display::HandleEvents()
{
    // The size of a window and the mouse are in points, pictures are in pixels, and fingers in shares of the window.
    SDL_Window* window = static_cast<SDL_Window*>(Window());
    AskSystem(window);
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    float scale = float(ThisDevice().width) / float(std::max(width, 1));
    auto pixel = [&](float x, float y) { return Vector2{x * scale, y * scale}; };

    SDL_Event event;
    while (SDL_PollEvent(&event))
        switch (event.type)
        {
        case SDL_QUIT: closed = true; break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FitScreen(window);
            if (event.window.event == SDL_WINDOWEVENT_EXPOSED) moved = true;
            if (event.window.event == SDL_WINDOWEVENT_CLOSE) closed = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) TellFocusChanged(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            {
                LoseEverything();
                TellFocusChanged(false);
            }
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            LoseEverything();
            TellPaused(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND: TellPaused(false); break;
        case SDL_RENDER_DEVICE_RESET: Restore(); break;

        case SDL_KEYDOWN:
        case SDL_KEYUP: Key(event.key); break;
        case SDL_TEXTINPUT: TypeText(event.text.text); break;

        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) FingerMoved(0, pixel(float(event.motion.x), float(event.motion.y)));
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) FingerDown(0, pixel(float(event.button.x), float(event.button.y)));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) FingerUp(0);
            break;
        case SDL_MOUSEWHEEL:
            TurnWheel(event.wheel.preciseY);
            WheelTurned(event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN: FingerDown(int(event.tfinger.fingerId) + 1, pixel(event.tfinger.x * float(width), event.tfinger.y * float(height))); break;
        case SDL_FINGERMOTION: FingerMoved(int(event.tfinger.fingerId) + 1, pixel(event.tfinger.x * float(width), event.tfinger.y * float(height))); break;
        case SDL_FINGERUP: FingerUp(int(event.tfinger.fingerId) + 1); break;

        case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); break;
        case SDL_CONTROLLERDEVICEREMOVED: SDL_GameControllerClose(SDL_GameControllerFromInstanceID(event.cdevice.which)); break;
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            SetControl(PadName(SDL_GameControllerGetStringForButton(SDL_GameControllerButton(event.cbutton.button))), event.cbutton.state);
            break;
        case SDL_CONTROLLERAXISMOTION:
        {
            float value = float(event.caxis.value) / 32767;
            SetControl(PadName(SDL_GameControllerGetStringForAxis(SDL_GameControllerAxis(event.caxis.axis))), std::abs(value) < 0.15f ? 0 : value);
            break;
        }
        }
    FollowWriting(scale);
    return !closed;
}

}
