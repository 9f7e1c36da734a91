#pragma once

namespace config { class EnemyModel; }

namespace interaction {

// What a fight with one such foe costs, as a share of the player's health, with what he wears and holds now, if neither steps aside.
float CostOfFight(const config::EnemyModel& foe);

}
