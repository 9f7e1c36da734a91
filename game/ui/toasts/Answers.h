#pragma once

namespace ui {

// What the last touch was answered with isn't true of what one sees now.
void ForgetAnswer();

}
