#pragma once

/// Opens the conquest page with a war that began `seconds` ago, on one of its four lands. The local server needs the
/// option --tests.
void openConquest(double seconds, int land = 1);
