// What lies under and above all windows: loading, lists, rewards, tips, rules, the joystick.
#include "AsyncLoadingScene.h"
#include "KitWidgets.h"
#include "Show.h"
#include "Showcase.h"
#include "XwEndlessScrollView.h"
#include "XwFadeInOutWindow.h"
#include "XwLoadResWaitingWindow.h"
#include "XwUIPopupList.h"

static void Frames(int count) {
    while (count-- > 0) Engine::Frame(1.0f / 60);
}

SHOWCASE("loading", "from scene to scene, half way") {
    AsyncLoadingScene::LoadingScene("City", false);
    Frames(30);
    Engine::FindOne<AsyncLoadingScene>()->StopRoutines();
}
SHOWCASE("loading-resources", "the cover with its cancel button") { XwLoadResWaitingWindow::ShowWaitingWindow(5); }
SHOWCASE("joystick", "idle and held") { Make("Showcase/Joystick"); }

SHOWCASE("long-list", "a sorted list of 200, seen from line 20, with its orders open") {
    const Ref<Object> window = Make("Showcase/LongList");
    const Ref<Object> content = window->FindDeep("Content");
    const auto list = XwEndlessScrollView::Create(
        {.m_maxSubItem = 200,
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
