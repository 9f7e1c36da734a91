#include "engine/canvas/letters/Texts.h"

// The playground's scenes run without the game's services, and so without its texts.
static const bool told = (engine::SetFirstTexts("/playground/texts"), true);
