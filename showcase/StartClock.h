// When and where it is for who plays by himself: at the same time of the same day each time. AT="2027-03-14 06:59", in
// UTC, or AT=now lets him begin at another, and TZ=Asia/Shanghai live elsewhere.
#pragma once
void StartClock();
