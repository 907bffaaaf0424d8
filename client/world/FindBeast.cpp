#include "FindBeast.h"

#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"

XW_COMPONENT(FindBeast)

void FindBeast::Create(int petId, Callback<> fight) {
    constexpr float SIZE = 256;
    const Ref<Object> made = Make("Windows/FindBeast");
    if (!made) return fight();
    const auto notice = made->Get<FindBeast>();
    notice->m_fight = fight;
    notice->m_name->SetText(XwCharacterDataMgr::GetLocalCharacter(petId)->m_name);
    XwAvatarMgr::CreateAvatarSlide(petId, notice->m_characterTextrue);
    notice->m_characterTextrue->SetSize(SIZE, SIZE);
}

void FindBeast::OnClickCatch() {
    const Callback<> fight = m_fight;
    CloseWindow();
    fight();
}
void FindBeast::CloseWindow() { Destroy(GetObject()); }
