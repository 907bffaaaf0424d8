#include "XwAwakePopupList.h"

#include "Texts.h"

Ref<XwUIPopupList> XwAwakePopupList::CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                        int uiPanelDepth) {
    return XwUIPopupList::Create({Text("SORT_TYPE_1"), Text("SORT_TYPE_2"), Text("SORT_TYPE_3"), Text("SORT_TYPE_4")},
                                 std::move(cb), parent, localPos, uiPanelDepth, 0);
}
