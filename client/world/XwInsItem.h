// The player's incense. Tapping it burns one piece, or leads to the shop if there is none left.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwInsItem : public XwUIItemBaseSlot {
public:
    void InitInsItem(int itemId);

protected:
    void Init() override;
    void ClickHandler() override;

private:
    static constexpr int STAMINA_COST = 10;
    void SetNum();
    void Use();

    XW_TEMPLATE(XwInsItem, XwUIItemBaseSlot)
};
