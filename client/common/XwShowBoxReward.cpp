#include "XwShowBoxReward.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "ResourceMgr.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwCommon.h"
#include "items.h"

XW_COMPONENT(XwShowBoxReward)

namespace {

constexpr int COLUMNS = 5;
// Seconds between two items; maximum for all items together.
constexpr float ITEM_INTERVAL = 0.08f, MAX_TOTAL_DELAY = 1;

Ref<KitTween> PopIn(const Ref<Object>& object, float delay) {
    object->SetLocalScale(0);
    const auto tween = KitTweenScale::Start(object, {}, {1, 1, 1}, 0.25f, delay);
    tween->ease = Ease::Back;
    return tween;
}

}  // namespace

Ref<XwShowBoxReward> XwShowBoxReward::Open(const std::vector<ItemMsg>& items) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwComeShowReward");
    if (!made) return {};
    XwAppManager::SetCameraViewportRect(made, true);
    XwCommon::F_SetCameraDepthToMax(made);
    const auto panel = made->GetBelow<XwShowBoxReward>();
    Messenger::AddListener(XwMacro::CloseBack_Compound, panel.get(), &XwShowBoxReward::OnCloseButton);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, panel.get(), &XwShowBoxReward::OnCloseButton);
    panel->SetLocalData(items);
    return panel;
}
void XwShowBoxReward::CreatWindow(const std::vector<ItemMsg>& items) { Open(items); }
Ref<KitGrid> XwShowBoxReward::ShowOffered(const std::vector<ItemMsg>& items, const std::string& title) {
    const auto panel = Open(items);
    if (!panel) return {};
    panel->m_title->SetText(title);
    return panel->m_items;
}

void XwShowBoxReward::SetLocalData(const std::vector<ItemMsg>& items) {
    Touch::OnMenuOpened();  // a second tap on the button that led here may be beside the items
    // A single line is centred; several lines start at the left.
    const bool lines = items.size() > COLUMNS;
    m_items->SetPivot(lines ? TOP_LEFT : TOP);
    m_items->GetObject().SetLocalPosition({lines ? -m_items->GetCell().x * (COLUMNS - 1) / 2 : 0, 0});
    XwCommon::ShowRewards(m_items, items, 1, true);
    m_scroll->ResetPosition();
    m_scroll->SetEnabled(false);  // while the items grow, it would measure the list too short
    float delay = 0;
    for (Object* item : m_items->GetObject().GetChildren())
        PopIn(item, delay += std::min(ITEM_INTERVAL, MAX_TOTAL_DELAY / float(items.size())));
    PopIn(m_closeBtn, delay + ITEM_INTERVAL)->onFinished = [this] { m_scroll->SetEnabled(true); };
}

void XwShowBoxReward::OnCloseButton() {
    if (!isPopup) return Messenger::Broadcast(XwMacro::CST_BACKPACK_REWARD_CLOSE, true);
    Destroy(GetObject().GetAbove<KitRoot>());
}
