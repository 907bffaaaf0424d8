#include "XwAwakePopupList.h"

#include "Texts.h"

Ref<XwUIPopupList> XwAwakePopupList::CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                        int uiPanelDepth) {
    return XwUIPopupList::Create(
        {Text("SORT_BY_LEVEL"), Text("SORT_BY_RARITY"), Text("SORT_BY_KIND"), Text("SORT_BY_STARS")}, std::move(cb),
        parent, localPos, uiPanelDepth, 0);
}
