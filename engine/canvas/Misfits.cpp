/*
 * Walks a canvas's tree of widgets after laying it out, and describes each text or group of parts
 * that needs more room than its place gives.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Label.h"

namespace engine {

std::vector<std::string> Canvas::Misfits()
{
    Prepare();
    std::vector<std::string> found;
    std::vector<Rect*> all{Part<Rect>(Object())};
    // The list grows while it is walked: each widget adds its parts at the end, so parents come
    // before their parts.
    for (size_t i = 0; i < all.size(); i++)
    {
        Rect& rect = *all[i];
        auto say = [&](const std::string& what) { found.push_back(rect.Object().Path() + ": " + what); };
        const Place& place = rect.place;
        if (auto* label = dynamic_cast<Label*>(rect.graphic); label && !label->Text().empty())
        {
            // One unit too much is tolerated: in a room of 40, a text of 40.8 passes and one of
            // 41.5 doesn't.
            if (label->Height(rect.width - place.Across()) > rect.height - place.Down() + 1) say("\"" + label->Text() + "\" is too high");
            if (label->Width().least > rect.width - place.Across() + 1) say("\"" + label->Text() + "\" is too wide");
            if (label->IsBroken()) say("\"" + label->Text() + "\" is broken inside a word");
        }
        float right = 0, bottom = 0;
        for (Rect* part : rect.Parts())
        {
            all.push_back(part);
            if (part->place.outside) continue;
            // Only the far edges count. What sticks out on the left or at the top isn't reported.
            right = std::max(right, part->x + part->width - part->place.out.right - part->place.move.x);
            bottom = std::max(bottom, part->y + part->height - part->place.out.bottom - part->place.move.y);
        }
        if (place.clips) continue;
        float across = right - rect.width + place.pad.right, down = bottom - rect.height + place.pad.bottom;
        if (across > 1) say("its parts need " + std::to_string(int(std::ceil(across))) + " units more width");
        if (down > 1) say("its parts need " + std::to_string(int(std::ceil(down))) + " units more height");
    }
    return found;
}

}
