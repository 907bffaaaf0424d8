// The season's pass.
#pragma once

class XwQuarterlyPass {
public:
    static void CreatWindow();
};
