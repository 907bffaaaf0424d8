// A drag item that moves only along its list, and is inserted at the position where it is dropped.
#pragma once
#include "KitDragItem.h"

class KitListItem : public KitDragItem {
protected:
    void OnDragDropMove(Vec2 delta) override;
    void OnDragDropRelease(const Ref<Object>& surface) override;

    bool m_isAcross = false;  // the list is horizontal
    XW_TEMPLATE(KitListItem, KitDragItem)
};
