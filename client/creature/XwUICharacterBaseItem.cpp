#include "XwUICharacterBaseItem.h"

#include "XwCharacterDataMgr.h"

using Mgr = XwCharacterDataMgr;

XwUICharacterBaseItem::XwUICharacterBaseItem(CardPtr card)
    : m_pbCharacter(std::move(card)), m_localCharacter(Mgr::GetLocalCharacter(GetCardId())) {}

XwUICharacterBaseItem::XwUICharacterBaseItem(SpeciesId petId) : XwUICharacterBaseItem(std::make_shared<Card>()) {
    constexpr int SAMPLE_ID_OFFSET = 10000;  // for ids that the server never assigns
    m_pbCharacter->id = CreatureId(petId + SAMPLE_ID_OFFSET);
    m_pbCharacter->cardId = petId;
    m_pbCharacter->quality = Mgr::Quality::E_WHITE;
    m_localCharacter = Mgr::GetLocalCharacter(petId);
}

XwUICharacterBaseItem::XwUICharacterBaseItem(const XwLocalEnemyInfo& enemy)
    : m_pbCharacter(std::make_shared<Card>()), m_localEnemyInfo(&enemy) {
    m_pbCharacter->quality = enemy.m_quality;
}

void XwUICharacterBaseItem::DoEvolve(SpeciesId evoCardId) {
    if (!m_pbCharacter) return;
    m_pbCharacter->cardId = evoCardId;
    m_localCharacter = Mgr::GetLocalCharacter(evoCardId);
}

CreatureId XwUICharacterBaseItem::GetItemSerId() const { return m_pbCharacter ? m_pbCharacter->id : CreatureId(-1); }
SpeciesId XwUICharacterBaseItem::GetCardId() const { return m_pbCharacter ? m_pbCharacter->cardId : SpeciesId(-1); }
int XwUICharacterBaseItem::GetClassId() const { return m_localCharacter ? m_localCharacter->m_cid : -1; }
int XwUICharacterBaseItem::GetLv() const { return m_pbCharacter ? m_pbCharacter->level : 0; }
int XwUICharacterBaseItem::GetStarLv() const { return m_pbCharacter ? m_pbCharacter->star : 0; }
int XwUICharacterBaseItem::GetAwakeLv() const { return m_pbCharacter ? m_pbCharacter->awakenLevel : 0; }
int XwUICharacterBaseItem::GetImproveLv() const { return m_pbCharacter ? m_pbCharacter->strengthenLevel : 0; }
int XwUICharacterBaseItem::GetQuality() const {
    return m_localCharacter ? m_localCharacter->m_quality : m_localEnemyInfo ? m_localEnemyInfo->m_quality : 0;
}
int XwUICharacterBaseItem::GetRare() const { return m_localCharacter ? m_localCharacter->m_rare : 0; }
int XwUICharacterBaseItem::GetAttrType() const { return m_localCharacter ? m_localCharacter->m_type : 0; }
