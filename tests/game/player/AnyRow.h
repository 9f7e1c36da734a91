#pragma once
#include "engine/base/Random.h"

// One row of a table: each comes as often as its weight says.
template<class Row, size_t Count> const Row& AnyRow(const Row (&rows)[Count], engine::Random& random)
{
    int total = 0;
    for (const Row& row : rows)
        total += row.weight;
    const Row* any = rows;
    for (int pick = random.Range(0, total); pick >= any->weight; any++)
        pick -= any->weight;
    return *any;
}
