// What has a button on the main screen only while the server runs it. A feature says so beside its rows:
//     static const Fair s_wheel(30, 12);      // the number of its switch, and from which level on
// Switches that no feature names stay off.
#pragma once

struct Fair {
    Fair(int type, int fromLevel);
};
