#pragma once

namespace actors {

// How somebody holds what is in the hands, as animations tell it apart.
enum class RigType
{
    Unarmed = 0, Mele1H = 20, Mele1HDagger = 22, Mele1HMace = 24, Mele2H = 30, Mele2HHummer = 33, Mele2HKatana = 34,
    Firearms1H = 60, Firearms2H = 70, Firearms2HShotgun = 72, Bow = 100
};

}
