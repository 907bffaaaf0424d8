// The list of orders above lists of creatures: what it gives is the type of XwCharacterDataMgr::SortCardListBySortType.
#pragma once
#include "XwUIPopupList.h"

class XwAwakePopupList {
public:
    static Ref<XwUIPopupList> CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                 int uiPanelDepth);
};
