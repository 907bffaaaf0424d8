// Sets the clock for programs that play the game by themselves, so that each run begins at the same time of the same
// day. The environment variable AT="2027-03-14 06:59" (in UTC) or AT=now changes it, TZ=Asia/Shanghai the player's time
// zone.
#pragma once
void StartClock();
