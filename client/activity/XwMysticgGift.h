// The secret gift.
#pragma once

class XwMysticgGift {
public:
    static void Create();
};
