#include "XwDroppingItemPickUpWindow.h"

#include "Engine.h"
#include "KitFollow.h"
#include "KitMotion.h"
#include "Messenger.h"
#include "XwBattleDroppingItem.h"
#include "XwUIItemBaseSlot.h"

XW_COMPONENT(XwDroppingItemPickUpWindow)

void XwDroppingItemPickUpWindow::Create(const ItemMsg& item, const Ref<Object>& drop, bool needFlying) {
    constexpr float POP_SECONDS = 0.45f, SHOWN_SECONDS = 0.6f;
    if (!m_self) return;
    const Ref<XwUIItemBaseSlot> slot = XwUIItemBaseSlot::Create(item, &m_self->GetObject());
    const Ref<Object> icon = &slot->GetObject();
    const Ref<KitFollow> place = icon->Add<KitFollow>();
    place->SetTarget(drop, {0, 0.5f, 0});
    place->Follow();
    place->SetTarget({});
    KitMotion::ScaleFrom(icon, 0.3f, POP_SECONDS);
    if (!needFlying) return Destroy(icon, SHOWN_SECONDS);
    KitMotion::Value(
        icon, 0, 1, SHOWN_SECONDS, [](float) {}, Ease::Linear,
        [icon, item] {
            if (m_self) m_self->Fly(icon, item);
        });
}

void XwDroppingItemPickUpWindow::Fly(const Ref<Object>& icon, const ItemMsg& item) {
    constexpr float TIME = 0.5f, SHRINKING = 0.8f;
    const Ref<Object> counter = GetObject().GetParent()->Find("LootPanel");
    const Vec3 from = icon->GetLocalPosition(), way = counter->GetLocalPosition() - from;
    KitMotion::Value(
        icon, 0, 1, TIME,
        [=](float share) {
            icon->SetLocalPosition(from + way * share);
            icon->SetLocalScale(1 - SHRINKING * share);
        },
        Ease::In,
        [=] {
            Destroy(icon);
            Messenger::Broadcast(XwMacro::CST_BATTLE_REWARD_ITEM, int(XwBattleDroppingItem::DroppingType::E_ITEM),
                                 item.itemCount);
        });
}
