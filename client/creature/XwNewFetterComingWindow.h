// Bonds that have just come about.
#pragma once
#include "XwCharacterDataMgr.h"

class XwNewFetterComingWindow {
public:
    static void Create(const std::vector<XwNewFetterComingInfo>& bonds);
};
