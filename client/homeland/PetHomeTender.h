// Who wants a house of the home land bids here.
#pragma once

class PetHomeTender {
public:
    static void CreatWindow(int areaId, int houseId);
};
