#include "XwCharacterDataMgr.h"

#include "XwConfig.h"
#include "creature.h"
#include "creature_species.h"

const XwConfig<XwLocalCharacterList> XwCharacterDataMgr::m_data("/Xml/RC2/pets.pb");
namespace {
const XwModelManager s_species(XwCharacterDataMgr::m_data, &XwLocalCharacterList::m_characterList, &XwLocalCharacterInfo::m_id);
}  // namespace

CardPtr XwCharacterDataMgr::GetPbCard(int64_t id) {
    for (const CardPtr& card : Instance->m_pbCharacterList)
        if (card->id == id) return card;
    return {};
}

const XwLocalCharacterInfo* XwCharacterDataMgr::GetLocalCharacter(int id) { return s_species.Get(id); }

const XwLocalCharacterInfo* XwCharacterDataMgr::GetLocalCharacter(int64_t serId) {
    const CardPtr card = GetPbCard(serId);
    return card ? GetLocalCharacter(card->cardId) : nullptr;
}
