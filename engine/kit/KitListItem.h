// A drag item that is carried along its list and takes the place in it where it is let go: whoever stands there makes
// room.
#pragma once
#include "KitDragItem.h"

class KitListItem : public KitDragItem {
protected:
    void OnDragDropMove(Vec2 delta) override;
    void OnDragDropRelease(const Ref<Object>& surface) override;

    bool m_isAcross = false;  // its list runs across, not down
    XW_TEMPLATE(KitListItem, KitDragItem)
};
