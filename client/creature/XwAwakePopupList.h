// The drop-down list of sort orders for lists of creatures. The callback receives a sort type for
// XwCharacterDataMgr::SortCardListBySortType. Unlike XwUIPopupList::CreateCardListSort, it doesn't remember the last
// choice.
#pragma once
#include "XwUIPopupList.h"

class XwAwakePopupList {
public:
    static Ref<XwUIPopupList> CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                 int uiPanelDepth);
};
