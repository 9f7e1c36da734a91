#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

// Marks a part of a window at which the arrow of a task can point. Parts of the same kind have the same tag.
class UIArrowTargert : public Component
{
public:
    std::string tag;
    Ref<Rect> rect;                                      // none: the rect on the same object

    int Priority() const { return priority; }
    // The arrow points at the part with the highest priority.
    void SetPriority(int value);
    Rect& Place() const { return rect ? *rect : *Part<Rect>(Object()); }

    // All that are active now, the highest priority first. The result stays the same as long as Changes() does.
    static std::vector<Ref<UIArrowTargert>> InOrder();
    // The first active one with this tag, or none.
    static Ref<UIArrowTargert> Find(std::string_view tag);
    // Grows when one is activated, deactivated or gets another priority.
    static int Changes() { return changes; }
    // How often InOrder and Find were called.
    static int Searches() { return searches; }

private:
    void Enabled() override { changes++; }
    void Disabled() override { changes++; }

    int priority = 0;
    static inline int changes = 0, searches = 0;
};

// Sets the priority of all marks that belong to one place on the map.
class TargetPriorityFiller : public Component
{
public:
    void SetPriority(int value);

private:
    std::vector<Ref<UIArrowTargert>> _targets;
};

}
