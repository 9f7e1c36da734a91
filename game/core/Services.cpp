#include "game/core/Dependency.h"

namespace core {

// All services in the order of their start, with the names that analytics knows them by.
void Dependency::BindServices()
{
}

}
