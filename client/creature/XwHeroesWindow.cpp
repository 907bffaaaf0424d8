#include "XwHeroesWindow.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwUICharacterListPanel.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwHeroesWindow)

RED_POINT(Heroes) { return XwCharacterDataMgr::CheckIfHeroesBtnNeedShowRedPoint(); }
RED_POINT_UNTIL_SEEN(CharacterBtn) { return XwCharacterDataMgr::CheckIfCharacterCanSummon(); }

Ref<XwHeroesWindow> XwHeroesWindow::Create() {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("HeroesWindow");
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_HEROES, made)) return {};
    return made->Get<XwHeroesWindow>();
}
void XwHeroesWindow::CreateAndShowSummonWindow() {
    if (const auto window = Create()) window->GetObject().GetBelow<XwUICharacterListPanel>(true)->ShowUnsummoned();
}
void XwHeroesWindow::CreateAndShowFetterWindow(int pair) {
    const auto window = Create();
    if (!window) return;
    window->GetObject().Find("FetterTab")->Get<KitToggle>()->SetValue(true);
    if (const Ref<Object> row = window->GetObject().FindDeep("Pair" + std::to_string(pair)))
        row->GetAbove<KitScroll>()->Reveal(*row);
}
