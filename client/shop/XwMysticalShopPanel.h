// The travelling shop.
#pragma once

class XwMysticalShopPanel {
public:
    static void Create();
};
