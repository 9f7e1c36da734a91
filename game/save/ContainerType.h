#pragma once

namespace save {

// What a container is for, as the save knows it.
enum class ContainerType
{
    None = 0, PlayerProperty = 1, Storage = 5,
    Corp = 10, // a corpse's
    Mail = 15, External = 25, Collectable = 30, Refillable = 35
};

}
