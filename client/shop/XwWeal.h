// Welfare.
#pragma once

class XwWeal {
public:
    static void CreatWindow();
};
