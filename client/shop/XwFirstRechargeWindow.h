// Offers the gift for a first purchase.
#pragma once

class XwFirstRechargeWindow {
public:
    static void Create();
    static void Close();
    static bool IsOpen();
};
