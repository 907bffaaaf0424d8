#include "FindBeast.h"

#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "enemy_tables.h"

XW_COMPONENT(FindBeast)

void FindBeast::Create(const XwLocalEnemyInfo& enemy, Callback<> fight) {
    constexpr float SIZE = 256;
    const Ref<Object> made = Make("Windows/FindBeast");
    if (!made) return fight();
    const auto notice = made->Get<FindBeast>();
    notice->m_fight = fight;
    notice->m_name->SetText(XwCharacterDataMgr::GetLocalCharacter(enemy.m_petId)->m_name);
    notice->m_level->SetText(Text("HUNT_FOUND_LEVEL", enemy.m_lv));
    XwAvatarMgr::CreateAvatarSlide(enemy.m_petId, notice->m_characterTextrue);
    notice->m_characterTextrue->SetSize(SIZE, SIZE);
}

void FindBeast::OnClickCatch() {
    const Callback<> fight = m_fight;
    CloseWindow();
    fight();
}
void FindBeast::CloseWindow() { Destroy(GetObject()); }
