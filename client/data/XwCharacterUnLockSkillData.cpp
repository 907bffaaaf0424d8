#include "XwCharacterUnLockSkillData.h"

#include "HttpMgr.h"
#include "Limits.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "creature_moves.h"

void XwCharacterUnLockSkillData::MarkNewMoves(int oldCardLv, Card& card) {
    const std::vector<Skill> known = XwCharacterDataMgr::SortSkill(card.skills);
    if (known.size() != Limits::FIGHTING_MOVES) return;  // with a free slot, the server teaches it immediately
    const bool isNew = std::ranges::any_of(
        XwCharacterDataMgr::GetUnLockCardLevelUpSkillList(oldCardLv, card),
        [&](const auto* row) { return !std::ranges::count(known, row->m_skillId, &Skill::skillId); });
    if (!isNew) return;
    HttpMgr::HttpCmdRequest(SkillRedPointCS{.id = card.id, .redPoint = true});
    card.skillRedPoint = true;
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
}
