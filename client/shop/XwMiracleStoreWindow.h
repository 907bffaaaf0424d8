// The lamp shop.
#pragma once

class XwMiracleStoreWindow {
public:
    static void MiracleStoreCreat();
};
