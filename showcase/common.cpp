// What the windows of all features share: loading, lists, rewards, tips, rules, the joystick.
#include "AsyncLoadingScene.h"
#include "KitWidgets.h"
#include "RuleWindow.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCheckPointTips.h"
#include "XwComeResourceWindow.h"
#include "XwComeUpTipsWindow.h"
#include "XwCommon.h"
#include "XwEndlessScrollView.h"
#include "XwFadeInOutWindow.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwLoadResWaitingWindow.h"
#include "XwShowBoxReward.h"
#include "XwTaskFinishTips.h"
#include "XwUIPopupList.h"
#include "item_tables.h"
#include "items.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_places.h"

SHOWCASE("loading", "the loading screen between two scenes, half done") {
    AsyncLoadingScene::LoadingScene("City", false);
    show.Frames(30);
    Engine::FindOne<AsyncLoadingScene>()->StopRoutines();
}
SHOWCASE("loading-resources", "the cover while resources load, with its cancel button") {
    XwLoadResWaitingWindow::ShowWaitingWindow(5, [] {});
}
SHOWCASE("shining", "shining creatures") { Make("Showcase/Shining"); }
SHOWCASE("joystick", "the joystick, idle and in use") { Make("Showcase/Joystick"); }

SHOWCASE("long-list", "a list of 200 entries, scrolled to row 20, with its sort orders open") {
    const Ref<Object> window = show.Window("Showcase/LongList");
    const Ref<Object> content = window->FindDeep("Content");
    const auto list = XwEndlessScrollView::Create({.m_maxSubItem = 200,
                                                   .m_maxColShow = 8,
                                                   .m_maxRowShow = 4,
                                                   .m_itemHeight = 112,
                                                   .m_subItemWidth = 112,
                                                   .m_clipRegion = {0, 0, 900, 430},
                                                   .m_onSubItemUpate =
                                                       [](Object& row, int index) {
                                                           const Ref<Object> cell = Make("Showcase/LongListCell", row);
                                                           cell->GetBelow<KitLabel>()->SetText(std::to_string(index));
                                                           return cell;
                                                       }},
                                                  content, {-100, -50});
    list->Refresh(200, 20);
    XwUIPopupList::CreateCardListSort({}, content, {470, 180}, 5)->OnToggle();
}

static std::vector<ItemMsg> Presents(int count) {
    std::vector<ItemMsg> items;
    for (const int type : {XwItem::ItemType::E_CURRENCY, XwItem::ItemType::E_PETBALL, XwItem::ItemType::E_FRUIT})
        for (const XwLocalItemInfo* item : XwItemDataMgr::GetLocalItemByType(type))
            if (int(items.size()) < count)
                items.push_back({.itemId = item->m_id, .itemCount = int(items.size()) * 7 + 1});
    return items;
}
SHOWCASE("rewards", "three received items") { XwShowBoxReward::CreatWindow(Presents(3)); }
SHOWCASE("rewards-many", "more received items than fit on the screen") { XwShowBoxReward::CreatWindow(Presents(17)); }

SHOWCASE("tips", "messages: a new area, a finished task, received items, the server's shutdown") {
    const Ref<Object> window = Make("Showcase/Tips");
    window->GetBelow<XwCheckPointTips>()->ShowTips(Named::SOFT_SLOPE);
    window->GetBelow<XwTaskFinishTips>()->ShowTips(
        {.questId = 1, .questName = "给许奶奶送饺子", .questType = 8, .questDrop = 650003});
    for (const ItemMsg& item : Presents(4))
        XwComeResourceWindow::AddTipContent(
            XwItemDataMgr::GetItemNameByQuality(item.itemId) + " " + std::to_string(item.itemCount), item.itemId);
    XwComeUpTipsWindow::AddTipContent(60, {}, {});
}

SHOWCASE("rules", "the window for rules and help") {
    std::string text;
    for (int i = 1; i <= 9; ++i)
        text += std::to_string(i) + ". 铃摇三下就够，多了它嫌吵。输了先回铃棚歇着，吃口热的再来。\n";
    RuleWindow::Create(text);
}

SHOWCASE("parts", "parts that windows share: buttons, portraits, elements, stars, prices") {
    const Ref<Object> window = show.Window("Showcase/Parts");
    const auto sprite = [&](const std::string& name, int n) {
        return window->FindDeep(name + std::to_string(n))->Get<KitSprite>();
    };
    const char* words[] = {"领取", "去看看", "还不行"};
    for (int i = 0; i < 3; ++i)
        XwCommon::SetButtonState(window->FindDeep("Buttons")->GetChild(i).Get<KitSprite>(), XwCommon::BtnState(i),
                                 words[i], i == 0);
    XwCommon::ShowPortrait(sprite("Picture", 0), "VN2_Hero_Mai");
    XwCommon::ShowPortrait(sprite("Picture", 1), "0");
    XwCommon::ShowCreature(sprite("Picture", 2), Named::LEAFWRAP);
    XwCommon::ShowItem(sprite("Picture", 3), Named::GRASS_BELL);
    for (int i = 0; i < 4; ++i) XwCommon::ShowElement(sprite("Element", i), i + 1);
    XwCommon::SetStarIcons(5, window->FindDeep("Stars"), false);
    XwCommon::ShowPrice(window->FindDeep("Dear")->Get<KitLabel>(), 800, 20);
    XwCommon::ShowPrice(window->FindDeep("Cheap")->Get<KitLabel>(), 8, 20);
}
