// How long the travelling shop stays.
#pragma once

class XwMysticalShopData {
public:
    static void GetMysticalRemainTime(int seconds);  // begins to count
};
