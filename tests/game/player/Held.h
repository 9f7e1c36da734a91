#pragma once
#include "engine/base/Text.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/ItemAsset.h"

// "20010x7 - 30010x1 ": each cell, without the empty ones at the end.
inline std::string Held(const player::ContainerModel& container)
{
    std::string text, gap;
    for (int i = 0; i < container.Size(); i++)
        if (player::ItemPtr item = container[i]; item->IsEmpty())
            gap += "- ";
        else
            text += std::exchange(gap, "") + ToText(item->ItemAsset().GetId()) + "x" + ToText(item->Amount()) + " ";
    return text;
}
