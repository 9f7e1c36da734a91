#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

// Marks a part of a window that tasks may point at, by a name for all parts of its kind.
class UIArrowTargert : public Component
{
public:
    std::string tag;
    Ref<Rect> rect;                                      // none: its own

    int Priority() const { return priority; }
    // Where several could be meant, the highest is.
    void SetPriority(int value);
    Rect& Place() const { return rect ? *rect : *Part<Rect>(Object()); }

    // All that can be seen now, the highest first. Nobody needs to ask again before Changes is another number.
    static std::vector<Ref<UIArrowTargert>> InOrder();
    // The first of that name, or none.
    static Ref<UIArrowTargert> Find(std::string_view tag);
    // Grows when one comes into view, leaves it or gets another rank.
    static int Changes() { return changes; }
    // How often somebody has looked for one.
    static int Searches() { return searches; }

private:
    void Enabled() override { changes++; }
    void Disabled() override { changes++; }

    int priority = 0;
    static inline int changes = 0, searches = 0;
};

// Gives all marks of a place on the map that place's rank.
class TargetPriorityFiller : public Component
{
public:
    void SetPriority(int value);

private:
    std::vector<Ref<UIArrowTargert>> _targets;
};

}
