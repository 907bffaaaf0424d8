// Incense that the player has: touching it burns a piece, or leads to who sells it.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwInsItem : public XwUIItemBaseSlot {
public:
    void InitInsItem(int itemId);

protected:
    void Init() override;
    void ClickHandler() override;

private:
    static constexpr int TIRED = 10;  // stamina that it takes
    void SetNum();
    void Use();

    XW_TEMPLATE(XwInsItem, XwUIItemBaseSlot)
};
