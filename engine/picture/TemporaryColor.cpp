/*
 * Packs a colour into four bytes, red lowest; being weak, it yields to an ordinary definition.
 */
#include "engine/base/Color.h"
// Until engine/base/Color.cpp has landed.
namespace engine {
__attribute__((weak)) uint32_t Packed(Color c)
{
    auto byte = [](float v) { return uint32_t(std::clamp(v, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}
}
