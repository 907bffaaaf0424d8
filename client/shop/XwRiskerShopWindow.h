// The shops that take other things than money.
#pragma once

class XwRiskerShopWindow {
public:
    static void Create();
    static void CreateGxShopShop();  // guild contribution
    static void CreateLmShop();      // league
    static void CreateArenaShop();
};
