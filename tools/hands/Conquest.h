#pragma once

/// Opens the conquest in a war that has lasted so many seconds, on one of its four lands. The local server must let
/// tests change it.
void openConquest(double seconds, int land = 1);
