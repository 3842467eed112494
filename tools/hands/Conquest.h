#pragma once

/// Opens the conquest page with a war that began `seconds` ago. `land` is the number of the land, from 1 to 4. The
/// local server needs the option --tests.
void openConquest(double seconds, int land = 1);
