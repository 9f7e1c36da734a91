/*
 * Calls a component's method by a name from content. The registrations that OPERATIONS collects
 * are tried on a class's sample when that class is first asked for, and the matches are kept as
 * its table.
 */
#include "engine/object/Operations.h"

namespace engine {

std::vector<OperationList>& OperationLists() { static std::vector<OperationList> lists; return lists; }

static const std::vector<NamedOperation>& OperationsOf(const ClassInfo& info)
{
    // Has one slot for each class known at the first call, so the classes must be registered
    // before it.
    static std::vector<std::optional<std::vector<NamedOperation>>> known(Classes().size());
    std::optional<std::vector<NamedOperation>>& operations = known[info.index];
    if (!operations)
    {
        operations.emplace();
        for (const OperationList& list : OperationLists()) list.add(*info.sample, list.names, *operations);
    }
    return *operations;
}
bool CallOperation(Component& who, std::string_view name, float value)
{
    for (const NamedOperation& operation : OperationsOf(who.Info()))
        if (operation.name == name)
        {
            // The offset was measured from the Mortal base, so it is added to that address.
            operation.call(reinterpret_cast<char*>(static_cast<Mortal*>(&who)) + operation.offset, value);
            return true;
        }
    return false;
}

std::vector<std::string_view> AllOperations()
{
    std::vector<std::string_view> all;
    for (const OperationList& list : OperationLists())
        for (std::string_view names = list.names; !names.empty();) all.push_back(NextName(names));
    return all;
}

}
