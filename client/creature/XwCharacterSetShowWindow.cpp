#include "XwCharacterSetShowWindow.h"

#include "KitWidgets.h"
#include "PropertyItem.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwVNElementCntx.h"

XW_COMPONENT(XwCharacterSetShowWindow)
XW_COMPONENT(XwPropetyShowWindow)

// ---- Personalities

std::string XwCharacterSetShowWindow::GetChanges(int personality) {
    std::string text;
    for (const auto& change : XwCharacterDataMgr::GetCharacterItemListById(personality)) {
        const int percent = int(std::lround((change.m_num - 1) * 100));
        text += Format("[{0}]{1}{2}%[-] ", percent > 0 ? "347830" : "c04838", change.m_personAbility,
                       (percent > 0 ? "+" : "") + std::to_string(percent));
    }
    return text;
}

void XwCharacterSetShowWindow::Create(const Card& card) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("CharacterSetWindow_UI_Root");
    if (!made) return;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    const std::string suits = ";" + (species ? species->m_recommendPersonality : "") + ";";
    const auto& all = XwCharacterDataMgr::m_data->m_personalityList;
    const Ref<KitGrid>& rows = made->Get<XwCharacterSetShowWindow>()->m_rows;
    rows->Fill<Object>("Characters/PersonalityRow", all, [&](Object& row, const XwLocalPersonality& personality) {
        const std::string id = std::to_string(personality.m_personalityId);
        row.Get<KitSprite>()->SetSpriteName(personality.m_personalityId == card.personalityId ? "row_chosen" : "row");
        row.Find("Name")->Get<KitLabel>()->SetText(Text("ELFPETINDEX_TYPE_" + id));
        row.Find("Changes")->Get<KitLabel>()->SetText(GetChanges(personality.m_personalityId));
        row.Find("Star")->SetActive(suits.find(";" + id + ";") != std::string::npos);
    });
    const auto own = std::ranges::find(all, card.personalityId, &XwLocalPersonality::m_personalityId);
    if (own == all.end()) return;
    const Object& list = rows->GetObject();
    list.GetAbove<KitScroll>()->Reveal(list.GetChild(int(own - all.begin())));
}
void XwCharacterSetShowWindow::Close() { Destroy(GetObject()); }

// ---- Elements

void XwPropetyShowWindow::Create(const Card& card) {
    constexpr int ELEMENTS = 18;
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("CharacterPropetyWindow_UI_Root");
    if (!made) return;
    const auto& groups = made->Get<XwPropetyShowWindow>()->m_groups;
    const int first = XwCharacterDataMgr::GetCharacterElement1(card.cardId),
              second = XwCharacterDataMgr::GetCharacterElement2(card.cardId);
    for (int element = 0; element < ELEMENTS; ++element) {
        const float factor =
            XwVNElementCntx::GetFactor(element, first) * (second < 0 ? 1 : XwVNElementCntx::GetFactor(element, second));
        if (factor == 1) continue;
        PropertyItem::Create(groups.at(factor > 1 ? 0 : factor > 0 ? 1 : 2)->GetObject(), element);
    }
}
void XwPropetyShowWindow::Close() { Destroy(GetObject()); }
