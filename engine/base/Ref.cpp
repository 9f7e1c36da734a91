/*
 * Keeps the table of life slots that Mortal and LifeMark share, and reports references that lead
 * nowhere. A Mortal that finds no free slot calls GrowLives, which moves the table, so no LifeSlot
 * reference may be held while another Mortal is made.
 */
#include "engine/base/Ref.h"
#include <cstdlib>
#include <cstring>
#include <stdexcept>
#include <string>

namespace engine {

// Its generation is 1, so an empty LifeMark, with generation 0, never lasts.
static LifeSlot firstLives[1] = {{1, 0, nullptr}};
static uint32_t lifeCount = 1;
constinit LifeSlot* lives = firstLives;
constinit uint32_t freeLife = 0;

void GrowLives()
{
    uint32_t count = lifeCount < 1024 ? 1024 : lifeCount * 2;
    LifeSlot* fresh = static_cast<LifeSlot*>(std::malloc(count * sizeof(LifeSlot)));
    std::memcpy(fresh, lives, lifeCount * sizeof(LifeSlot));
    // Chains the new slots into the free list; 0 ends it.
    for (uint32_t i = lifeCount; i < count; i++) fresh[i] = {1, i + 1 < count ? i + 1 : 0, nullptr};
    if (lives != firstLives) std::free(lives);
    // Needs the old count, which is the index of the first new slot.
    freeLife = lifeCount;
    lives = fresh;
    lifeCount = count;
}
void ThrowNone(std::string_view type) { throw std::runtime_error("a reference to a " + std::string(type) + " is none"); }
SceneObject& ObjectOf(LifeMark life, std::string_view type)
{
    Mortal* who = life.Who();
    if (!who) ThrowNone(type);
    SceneObject* object = who->StandsOn();
    if (!object) throw std::runtime_error("a " + std::string(type) + " stands on no object");
    return *object;
}

}
