#include "engine/window/Display.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Frame.h"
#include "engine/frame/Hurry.h"
#include "engine/frame/Task.h"
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/PictureCost.h"
#include "engine/picture/drawing/Drawer.h"
#include "engine/picture/drawing/Target.h"
#include <GLES3/gl3.h>
#include <SDL.h>

namespace engine {

struct Display::System
{
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    Target world;                        // the world in a lower resolution, for weak phones
    std::vector<std::unique_ptr<Target>> targets;
    Shot shot;
    uint64_t interface = 0;              // LookOf the interface in the last picture
    bool isWorldSeen = false;            // whether the world has ever been visible; before that, MakeReady prepares it
    bool isOffscreen = false;
    uint32_t newest = 0;                 // the newest version of the models that MakeReady has drawn
    bool isComplete = false;             // whether PrepareLater has done everything

    void MakeReady(Drawer& drawer);
};

static Display* current = nullptr;
Display* Display::Current() { return current; }

int Display::ShadowSize() const { return shadows ? shadows : CurrentPictureCost().shadows; }
static constexpr uint32_t Parts = SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER;      // the gamepads are started by PrepareLater

static bool IsSoftware()
{
    std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos;
}

// Lets a worker read all models when the first world is visible, so that they are there for the next places.
static void ReadModels()
{
    RunOnWorker([names = MeshNames()] {
        for (const std::string& name : names) FindMesh(name);
    });
}

Display::Display(const Wish& wish) : system(std::make_unique<System>()), shadows(wish.shadows)
{
    system->isOffscreen = wish.offscreen;
    if (wish.offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    else
    {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, nullptr);
#if defined(__linux__) && !defined(__ANDROID__)
        if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) throw std::runtime_error("no window system runs");
#endif
    }
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(SDL_GetError());
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (wish.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    auto open = [&](int samples) {
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        system->window = SDL_CreateWindow(wish.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, wish.width, wish.height, flags);
        system->context = system->window ? SDL_GL_CreateContext(system->window) : nullptr;
        return system->context != nullptr;
    };
    auto close = [&] {
        if (system->context) SDL_GL_DeleteContext(system->context);
        if (system->window) SDL_DestroyWindow(system->window);
    };
    // Antialiasing costs a graphics card hardly anything. Without one it would take half of the time, so it is left out.
    bool good = open(0);
    if (good && !IsSoftware())
    {
        close();
        good = open(4);
        if (!good) close();
        good = good || open(0);
    }
    if (!good)
    {
        std::string reason = SDL_GetError();
        close();
        SDL_QuitSubSystem(Parts);
        throw std::runtime_error(reason);
    }
    SDL_GL_SetSwapInterval(wish.offscreen ? 0 : 1);
    SDL_GL_GetDrawableSize(system->window, &ThisDevice().width, &ThisDevice().height);
    Canvas::SetScreen(ThisDevice().width, ThisDevice().height);
    drawer = std::make_unique<Drawer>(ShadowSize());
    current = this;
    static const bool joined = [] {
        AddToPhase(Phase::Drawing, [] { if (current) current->Draw(); });
        return true;
    }();
    (void)joined;
}

void Display::SetIcon(Texture& picture)
{
    if (!system->window) return;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture.Texels().data(), picture.Width(), picture.Height(), 32, picture.Width() * 4, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return;
    SDL_SetWindowIcon(system->window, surface);
    SDL_FreeSurface(surface);
}

Display::~Display()
{
    current = nullptr;
    drawer.reset();
    system->targets.clear();
    system->world.Free();
    SDL_GL_DeleteContext(system->context);
    SDL_DestroyWindow(system->window);
    SDL_QuitSubSystem(Parts);
}

void Display::Restore()
{
    drawer.reset();
    system->targets.clear();
    system->world.Free();
    SDL_GL_DeleteContext(system->context);
    system->context = SDL_GL_CreateContext(system->window);
    if (!system->context) throw std::runtime_error(std::string("the graphics can't be restored: ") + SDL_GetError());
    drawer = std::make_unique<Drawer>(ShadowSize());
    drawer->MakePrograms();
    moved = true;
}

void* Display::Window() { return system->window; }

// Draws the first world once in a small size while the loading screen hides it. Then the graphics card has all of its data, and the game doesn't stop for that
// when the world becomes visible.
void Display::System::MakeReady(Drawer& drawer)
{
    uint32_t last = 0;
    for (const Scenery::Batch& batch : AllScenery().batches)
        if (batch.mesh) last = std::max(last, batch.mesh->Birth());
    Ref<Camera> camera = Camera::Main();
    const int width = ThisDevice().width / 8, height = ThisDevice().height / 8;
    if (!camera || last <= newest || width <= 0 || height <= 0) return;
    newest = last;
    drawer.Begin();
    shot.Build(AllScenery(), *camera, drawer.ShadowSize());
    drawer.Draw(shot, AllScenery(), 0, width, height, camera->Background());
}

// Prepares what only later pictures may need, after the first two were drawn, so that these come sooner.
void Display::PrepareLater(bool covered)
{
    if (covered && framesHurry) return;
    covered ? drawer->MakePrograms(1) : drawer->MakePrograms();
    if (covered || std::exchange(system->isComplete, true)) return;
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    ReadModels();
}

static bool HidesWorld(const Quads* quads) { return quads->visible && quads->coversWorld; }
// Whether the interface hides the whole world, and no preview shows a part of it.
static bool IsUnseen(const std::vector<Quads*>& layers)
{
    return std::ranges::any_of(layers, HidesWorld) && std::ranges::none_of(Camera::All(), [](const Camera* camera) { return bool(camera->Target()); });
}
// A number for the look of the interface, which is another one whenever something in it has changed.
static uint64_t LookOf(const std::vector<Quads*>& layers)
{
    uint64_t look = 1;
    for (const Quads* quads : layers)
        for (uint64_t part : {uint64_t(quads), uint64_t(quads->order), uint64_t(quads->depth), uint64_t(quads->visible), uint64_t(quads->coversWorld), uint64_t(quads->atlas ? quads->atlas->Version() : 0),
                              uint64_t(quads->changedFrom < quads->changedTo)})
            look = (look ^ part) * 0x9E3779B97F4A7C15u;
    return look;
}

bool Display::Draw()
{
    RefreshScenery();
    const std::vector<Quads*>& layers = Quads::All();
    const bool covered = std::ranges::any_of(layers, HidesWorld);
    drawer->SetShadowSize(ShadowSize());
    if (drawn >= 2) PrepareLater(covered);
    if (covered && system->isWorldSeen) drawer->SendSome(AllScenery());
    if (seenChanges == PictureChanges() && !moved) return false;
    if (covered && !system->isWorldSeen) system->MakeReady(*drawer);
    if (!moved && IsUnseen(layers) && LookOf(layers) == system->interface) return false;
    seenChanges = PictureChanges();
    drawer->Begin();
    DrawAll(ThisDevice().width, ThisDevice().height, 0);
    system->interface = LookOf(layers);
    SDL_GL_SwapWindow(system->window);
    if (system->isOffscreen) glFinish();                 // a screen makes the game wait for its pictures; here, they would pile up until one frame waits for many
    drawn++;
    return true;
}

void Display::DrawAll(int width, int height, unsigned target)
{
    const std::vector<Quads*>& layers = Quads::All();
    const bool covered = std::ranges::any_of(layers, HidesWorld);
    moved = false;
    DrawTargets();
    Ref<Camera> camera = Camera::Main();
    if (camera && !covered && width > 0 && height > 0)
    {
        Shot& shot = system->shot;
        system->isWorldSeen = true;
        shot.Build(AllScenery(), *camera, drawer->ShadowSize());
        moved = moved || shot.moves;
        float sharpness = CurrentPictureCost().sharpness;
        if (sharpness < 1)
        {
            int smallWidth = int(float(width) * sharpness), smallHeight = int(float(height) * sharpness);
            system->world.Fit(smallWidth, smallHeight);
            drawer->Draw(shot, AllScenery(), system->world.Name(), smallWidth, smallHeight, camera->Background(), true);
            drawer->Draw(system->world.Finished(), target, width, height);
        }
        else drawer->Draw(shot, AllScenery(), target, width, height, camera->Background());
    }
    else
    {
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glViewport(0, 0, width, height);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }
    drawer->Draw(layers, width, height);
}

// Draws the pictures of cameras with a Target, such as previews of things and people.
void Display::DrawTargets()
{
    std::vector<Camera*> cameras = Camera::All();
    std::erase_if(cameras, [](Camera* camera) { return !camera->Target(); });
    while (system->targets.size() > cameras.size()) system->targets.pop_back();
    while (system->targets.size() < cameras.size()) system->targets.push_back(std::make_unique<Target>());
    for (size_t i = 0; i < cameras.size(); i++)
    {
        const Texture& texture = *cameras[i]->Target();
        Target& target = *system->targets[i];
        target.Fit(texture.Width(), texture.Height());
        system->shot.Build(AllScenery(), *cameras[i], drawer->ShadowSize());
        moved = moved || system->shot.moves;
        drawer->Draw(system->shot, AllScenery(), target.Name(), texture.Width(), texture.Height(), cameras[i]->Background(), true);
        target.CopyTo(drawer->TextureOf(texture));
    }
}

// Reads the picture from the graphics card, which gives its rows from the lower edge up, unless it was drawn upside down.
static std::shared_ptr<Texture> ReadPixels(int width, int height, bool upsideDown)
{
    auto picture = std::make_shared<Texture>(width, height);
    std::vector<uint32_t> rows(size_t(width) * size_t(height));
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    for (int y = 0; y < height; y++)
        std::copy_n(rows.begin() + long(upsideDown ? y : height - 1 - y) * width, width, picture->Texels().begin() + long(y) * width);
    for (uint32_t& texel : picture->Texels()) texel |= 0xFF000000;
    return picture;
}

std::shared_ptr<Texture> Display::Picture()
{
    // Draws the picture again, since the one that was shown may not be readable any more.
    RefreshScenery();
    int width = ThisDevice().width, height = ThisDevice().height;
    Target target;
    target.Fit(width, height);
    drawer->Begin();
    DrawAll(width, height, target.Name());
    moved = true;                        // so that the window shows this state, too
    target.BindForReading();
    return ReadPixels(width, height, false);
}

std::shared_ptr<Texture> Display::Picture(Camera& camera, int width, int height)
{
    RefreshScenery();
    std::shared_ptr<Texture> before = camera.Target();
    camera.SetTarget(std::make_shared<Texture>(width, height));
    Target target;
    target.Fit(width, height);
    drawer->Begin();
    system->shot.Build(AllScenery(), camera, drawer->ShadowSize());
    drawer->Draw(system->shot, AllScenery(), target.Name(), width, height, camera.Background(), true);
    target.BindForReading();
    camera.SetTarget(before);
    return ReadPixels(width, height, true);
}

int Display::DrawCalls() const { return drawer->Counted().calls; }
int Display::Triangles() const { return drawer->Counted().triangles; }

}
