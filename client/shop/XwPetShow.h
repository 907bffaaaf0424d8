// The creature that an item stands for.
#pragma once

class XwPetShow {
public:
    static void Create(int itemId);
};
