#pragma once

namespace save {

// What a container is for. The save stores these numbers.
enum class ContainerType
{
    None = 0, PlayerProperty = 1, Storage = 5,
    Corp = 10, // a dead body's
    Mail = 15, External = 25, Collectable = 30, Refillable = 35
};

// No container has more cells. A larger number in a save is damage.
constexpr int MostCells = 9999;

}
