#include "SyncCheck.h"

#include "Driver.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "Test.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwTaskController.h"
#include "XwTeamsData.h"
#include "activity.h"
#include "advertisements.h"
#include "backpack.h"
#include "badges.h"
#include "battle_common.h"
#include "chat.h"
#include "feature_opening.h"
#include "formations.h"
#include "game_session.h"
#include "guild.h"
#include "named_currencies.h"
#include "nap_pavilions.h"
#include "player_titles.h"
#include "task.h"

namespace {

using enum ProtocolId;

// "creature 1041 level = 5"
using Facts = std::multiset<std::string>;

void Note(Facts& facts, const std::string& name, const rec::View& record) {
    rec::Walk(record, [&](const rec::Value& value) {
        if (std::string_view(value.name).ends_with("Time")) return;  // these change while the test runs
        const std::string inner = name + " " + value.name;
        if (value.record) Note(facts, inner, *value.record);
        else facts.insert(inner + " = " + value.text);
    });
}

struct Comparison {
    std::map<int, std::string> fromServer;  // by message id
    Facts game, server;

    template <rec::Record T>
    T Read(int id) const {
        const auto found = fromServer.find(id);
        return found == fromServer.end() ? T() : rec::Decode<T>(found->second);
    }
    // For stores that keep the server's record unchanged.
    template <rec::Record T>
    void CompareRecord(const char* name, int id, const T& known) {
        Note(game, name, known);
        Note(server, name, Read<T>(id));
    }

    // Compares messages that always replace the whole record.
    void CompareMessages(const std::map<int, std::string>& heard) {
        constexpr int EXCLUDED[] = {GetBackpackSC::MESSAGE,       E_GET_CHARACTER_LIST_1401, GetFormationsSC::MESSAGE,
                                    E_GET_TASKLIST_8001,          ZCrystallistSC::MESSAGE,
                                    TitleInfoSyncS::MESSAGE,  // compared by Check, up to here
                                    GetModuleInfoSC::MESSAGE,
                                    OpenModuleSC::MESSAGE,    // open features follow from the level
                                    BadgeInfoSyncS::MESSAGE,  // later messages only send changes
                                    GetMailSC::MESSAGE,
                                    E_RECHARGE_GUILD_MSG_9000,  // requested by windows
                                    AllianceNoticeSC::MESSAGE,  // contains one of several notices
                                    GetActivityListSC::MESSAGE,
                                    OpenAdvertisementSC::MESSAGE,  // greetings at login
                                    GetChatSC::MESSAGE,           GetNoticeSC::MESSAGE,      SyncServerTimeSC::MESSAGE,
                                    VorlCenterInfoSC::MESSAGE};  // depend on the clock
        std::map<int, const rec::Type*> types;
        for (const auto channel : {Replies::HTTP_FIRST, Replies::HTTP})
            for (const auto& [id, type] : Replies::GetSubscriptions(channel))
                if (type) types[id] = type;
        for (const auto& [id, body] : fromServer) {
            const auto known = heard.find(id);
            if (std::ranges::count(EXCLUDED, id) || !types.contains(id)) continue;
            const std::string name = std::to_string(id) + " " + EnumName(ProtocolId(id));
            Note(server, name, rec::Any(*types[id], body));
            if (known != heard.end()) Note(game, name, rec::Any(*types[id], known->second));
        }
    }
    void Report(const std::string& after) const {
        bool isSame = true;
        const auto tell = [&](const char* who, const Facts& his, const Facts& others) {
            Facts alone;
            std::ranges::set_difference(his, others, std::inserter(alone, alone.end()));
            for (const std::string& fact : alone) test::Fail("SyncCheck", 0, who + (" only: " + fact));
            isSame = isSame && alone.empty();
        };
        tell("in the client", game, server);
        tell("on the server", server, game);
        if (!isSame && !after.empty()) test::Fail("SyncCheck", 0, "after " + after);
    }
    void Player(const PlayerSC& own) {
        const XwPlayer& known = *XwPlayer::Instance;
        game.insert("level = " + std::to_string(known.m_lv));
        server.insert("level = " + std::to_string(own.level));
        game.insert("name = " + known.m_name);
        server.insert("name = " + own.name);
        game.insert("portrait = " + known.m_portrait);
        server.insert("portrait = " + own.iconId);
        game.insert("frame = " + std::to_string(known.m_iconFrame));
        server.insert("frame = " + std::to_string(own.iconFrameId));
        game.insert("guild = " + known.m_guildName);
        server.insert("guild = " + own.allianceName);
    }
    void Things() {
        constexpr int IGNORED_ITEMS[] = {
            Named::CREATURE_EXPERIENCE, Named::GUILD_TOKEN, Named::MARCH_ORDER,
            Named::MATCH_TICKET,        110000008,          Named::ACHIEVEMENT};  // nor shown
        const auto count = [&](Facts& facts, const ItemMsg& item, int amount) {
            const auto& used = XwBattleDataMgr::now.m_usedItemList;  // reported to the server when the fight ends
            if (XwBattleEntityManager::m_self && std::ranges::count(used, item.itemId, &UsedItem::itemId)) return;
            if (amount && item.itemId != XwItem::ID::E_PLAYER_EXP && !std::ranges::count(IGNORED_ITEMS, item.itemId))
                facts.insert("thing " + std::to_string(item.itemId) + (item.id ? "/" + std::to_string(item.id) : "") +
                             " = " + std::to_string(amount));
        };
        for (const ItemMsg& item : Read<GetBackpackSC>(GetBackpackSC::MESSAGE).itemList) {
            count(server, item, item.itemCount);
            if (!XwItemDataMgr::IsBackpackItem(item.itemId))
                count(game, item, XwItemDataMgr::GetBackpackItemAmount(item.itemId));
        }
        for (const ItemPtr& item : XwItemDataMgr::GetPbItemList()) count(game, *item, item->itemCount);
    }
    void Creatures() {
        const auto note = [](Facts& facts, Card card) {
            card.zSkillPP = 0;  // only matters on the long stairs, where the client gets records of their own
            Note(facts, "creature " + std::to_string(card.id), card);
        };
        for (const Card& card : Read<GetCardsSC>(E_GET_CHARACTER_LIST_1401).cards) note(server, card);
        for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) note(game, *card);
    }
    void Teams() {
        for (const Formation& formation : Read<GetFormationsSC>(GetFormationsSC::MESSAGE).formations) {
            const std::string name = "team " + std::to_string(formation.type) + " = ";
            if (XwTeamsData::TeamInfo* team = XwTeamsData::GetTeam(formation.type)) {
                XwTeamsData::TeamInfo theirs = *team;
                XwTeamsData::ParseFormationInfo(theirs, formation.info);
                for (const int64_t id : theirs.m_heroList) server.insert(name + std::to_string(id));
                for (const int64_t id : team->m_heroList) game.insert(name + std::to_string(id));
            } else if (const auto type = Formationinfo::FromServer(formation.type); type != Formationtype::MAX) {
                server.insert(name + formation.info);
                game.insert(name + XwTeamsData::GetFormation(type).m_FormationInfo);
            }
        }
    }
    void Tasks() {
        const auto list = Read<GetTaskListSC>(E_GET_TASKLIST_8001);
        const XwTaskController& known = *XwTaskController::Instance;
        for (const TaskData& task : list.taskList) {
            const std::string name = "task " + std::to_string(task.id);
            Note(server, name, task);
            if (const TaskData* own = XwTaskController::GetTaskDataById(task.id)) Note(game, name, *own);
        }
        const auto count = [](Facts& facts, int days, int dayIndex, int points, int pointIndex, int done,
                              int refreshed) {
            facts.insert("task counts = " +
                         test::Show(std::vector{days, dayIndex, points, pointIndex, done, refreshed}));
        };
        count(server, list.taskCount, list.taskIndex, list.achCount, list.achIndex, list.optionalCount,
              list.optionalRefreshCount);
        count(game, known.taskCount, known.taskIndex, known.achCount, known.achIndex, known.rewardTaskDoneCount,
              known.refreshCount);
    }
};

}  // namespace

SyncCheck::SyncCheck() { Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &SyncCheck::StoreReply); }
SyncCheck::~SyncCheck() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &SyncCheck::StoreReply); }
void SyncCheck::StoreReply(const RspMsgCntx& reply) {
    if (!reply.code) m_replies[reply.msgType] = reply.cmd;
}

void SyncCheck::Check(Driver& driver, const std::string& after) {
    int id = 0;  // locked: a request that the game has given up may still run on the server
    driver.server.WithLock([&] { id = driver.server.player.info.id; });
    if (!Driver::otherServer.empty() || XwPlayer::Instance->m_id != id) return;
    driver.Poll();
    const auto isAsking = [&] { return HttpMgr::CountRequests() > driver.server.CountHanging(); };
    for (int i = 0; i < 10 && isAsking(); ++i) driver.Settle();  // a request may have started in the last frame
    if (XwPlayer::Instance->m_id != id) return;                  // the player was logging out
    Comparison both{.fromServer = driver.server.GetEnterRecords()};
    both.Player(driver.server.player.info);
    both.Things();
    both.Creatures();
    both.Teams();
    both.Tasks();
    both.CompareRecord("set dew", ZCrystallistSC::MESSAGE, XwPlayer::Instance->m_zCrystalInfoList);
    both.CompareRecord("titles", TitleInfoSyncS::MESSAGE, XwPersonalityDataMgr::Instance->m_titles);
    both.Report(after);
}

void SyncCheck::CheckOtherMessages(Driver& driver) {
    driver.Poll();
    Comparison both{.fromServer = driver.server.GetEnterRecords()};
    both.CompareMessages(m_replies);
    both.Report("");
}
