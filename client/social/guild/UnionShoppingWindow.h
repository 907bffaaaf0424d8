// The guild's shop.
#pragma once

class UnionShoppingWindow {
public:
    static void Create();  // opens the guild on it
};
