#pragma once

// Each builds what one picture shows.
namespace art {

class Stage;
// How it all began, in this order.
void Rain(Stage& s), Deer(Stage& s), Hatch(Stage& s), Days(Stage& s), Meadow(Stage& s);
// What covers the way from place to place; the last two come after a death and after a lost night.
void Road(Stage& s), Lake(Stage& s), LeftBehind(Stage& s), LostNight(Stage& s);

}
