// A row in the list of the area's NPCs, with a button that leads to the NPC.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitSprite;
class KitTexture;

class XwNpcNavigationItem : public Component {
public:
    void Show(RowPtr<XwLocalNpc> who);

private:
    void OnGo();

    RowPtr<XwLocalNpc> npc;
    Ref<KitTexture> headIcon;
    Ref<KitSprite> funcIcon;
    Ref<KitLabel> npcName, npcDes;
    XW_TEMPLATE(XwNpcNavigationItem, Component, headIcon, funcIcon, npcName, npcDes, OnGo)
};
