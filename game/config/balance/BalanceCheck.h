#pragma once
#include "game/config/balance/DataBase.h"

namespace config {

// A rule that a document breaks.
struct Fault
{
    enum class Harm { Little, Element, Document };     // what must be left out: nothing, the element, or all of it
    Harm harm;
    const BaseElementModel* element;                    // the one at fault; empty when it is missing
    std::string message;                                // names it and says what was expected
};

// The rules of the game's data. They are checked on what was read, before it is linked.
std::vector<Fault> CheckBalance(const DataBase& data);

}
