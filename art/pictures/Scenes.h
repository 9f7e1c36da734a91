#pragma once

// Each function builds the scene of one picture.
namespace art {

class Stage;
// The pictures of the story at the start of the game, in this order.
void Rain(Stage& s), Deer(Stage& s), Hatch(Stage& s), Days(Stage& s), Meadow(Stage& s);
// The pictures of the loading screen. The last two are shown after a death and after a lost night.
void Road(Stage& s), Lake(Stage& s), LeftBehind(Stage& s), LostNight(Stage& s);

}
