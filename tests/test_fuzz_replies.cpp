// Hostile server replies: unrequested, late, duplicated, truncated, or with arbitrary values.
#include "Clock.h"
#include "Drops.h"
#include "Frames.h"
#include "Fuzzer.h"
#include "HttpMgr.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "Log.h"
#include "Messenger.h"
#include "MsgNode.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "SceneView.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "TextLayout.h"
#include "Touch.h"
#include "Watchdog.h"
#include "XwProtocol.h"
#include "game_session.h"

namespace {

struct LabelPeek : KitLabel {
    static void Layout(const KitLabel& label) { (label.*&LabelPeek::GetLayout)(); }
};
// Computes the layout of everything visible, as drawing would.
void LayOutLabels() {
    for (const auto& camera : KitCamera::All()) {
        const SceneView drawn(*camera, SceneView::Drawn);
        for (const SceneItem& item : drawn.GetItems())
            if (const auto* label = dynamic_cast<const KitLabel*>(item.component)) LabelPeek::Layout(*label);
    }
}

struct ReplyFuzz {
    ReplyFuzz(const ShowcaseRow& row, uint64_t seed) : title(row.name + ", seed " + std::to_string(seed)), dice(seed) {
        doing(title + " opens");
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &ReplyFuzz::Hear);
        Clock::Set(DateTime(2026, 5, 1, 9, 0));
        show.emplace();
        GetDice(show->server).Seed(int(seed));
        Guarded(row.name, [&] { row.open(*show); });
        show->Settle();
        Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &ReplyFuzz::Hear);
        auto& known = dice.known;
        known["player"] = known["role"] = {show->player.info.id};
        for (const Card& card : show->player.cards) {
            known["pet"].push_back(card.id);
            known["card"].push_back(card.id);
            known["cardid"].push_back(card.cardId);
        }
        for (const ItemMsg& item : show->player.items) known["item"].push_back(item.itemId);
    }

    ~ReplyFuzz() { Clock::Release(); }

    void Hear(const RspMsgCntx& reply) {
        if (Frames::IsPlain(reply.msgType)) return;  // logins contain random secrets, so runs would differ
        dice.Learn(reply.msgType / 100, reply.cmd);
        if (!reply.code) good.push_back(reply);
    }

    static void Tell(const RspMsgCntx& reply) {
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL, reply);
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, reply);
    }

    std::string MakeBody(int id, const rec::Type* type) {
        if (!type || dice.Roll(40) == 0) return "";
        const auto known = std::ranges::find(good, id, &RspMsgCntx::msgType);
        const std::string body =
            known != good.end() && dice.Roll(2) ? dice.Change(*type, known->cmd) : dice.Make(*type);
        return dice.Roll(10) ? body : dice.Damage(body);
    }

    void SendRandomReply(int number) {
        const bool isFight = dice.Roll(8) == 0;
        auto heard = Replies::GetSubscriptions(isFight        ? Replies::FIGHT
                                               : dice.Roll(3) ? Replies::HTTP
                                                              : Replies::HTTP_FIRST);
        if (heard.empty()) heard = Replies::GetSubscriptions(Replies::HTTP);
        auto [id, type] = dice.Pick(heard);
        const bool endsAll = id == ProtocolId::E_SESSION_EXPIRED_101 || id == ServerStopSC::MESSAGE;
        if (endsAll && dice.Roll(50)) return;
        const uint8_t code = dice.Roll(15) ? 0 : uint8_t(1 + dice.Roll(3));
        if (code) type = &ErrSC::TYPE;
        else if (!type) type = dice.Pick(heard).second;  // a listener that decodes the body itself gets any record
        dice.topic = id / 100;
        doing(title + ", reply " + std::to_string(number) + ": " + std::to_string(id) + " " +
              (type ? type->name : "without a record") + (code ? ", refused" : ""));
        const std::string body = MakeBody(id, type);
        for (int times = dice.Roll(10) ? 1 : 2; times > 0; --times)
            if (isFight) Replies::Dispatch(MsgNode{id, code, body});
            else Tell({id, code, body});
    }

    void SendReplies(int count) {
        for (int i = 0; i < count; ++i) {
            SendRandomReply(i);
            if (dice.Roll(3) == 0) show->Settle();
            if (dice.Roll(10) == 0) {
                const Vec2 pixel{float(dice.Roll(1280)), float(dice.Roll(720))};
                Touch::Down(pixel);
                Touch::Up(pixel);
            }
            if (dice.Roll(20) == 0) LayOutLabels();
            if (dice.Roll(60) == 0)
                for (int f = 0; f < 30; ++f) Engine::Frame(0.1f);
        }
    }

    Watchdog doing;
    std::string title;
    Fuzzer dice;
    std::vector<RspMsgCntx> good;  // real replies of the server
    std::optional<Show> show;
};

// Showcase rows that share a process: starting one for each would take longer than the test itself.
struct RowGroup {
    std::string name;
    std::vector<const ShowcaseRow*> rows;
};
const std::vector<RowGroup>& GetShares() {
    static const std::vector<RowGroup> shares = [] {
        std::vector<RowGroup> all(48);
        for (size_t i = 0; i < all.size(); ++i) all[i].name = "share " + std::to_string(i + 1);
        for (size_t i = 0; i < ShowcaseRow::All().size(); ++i)
            all[i % all.size()].rows.push_back(&ShowcaseRow::All()[i]);
        return all;
    }();
    return shares;
}

}  // namespace

TEST_EACH("fuzz: a window survives arbitrary server replies and then handles valid ones", GetShares(),
          const RowGroup& share) {
    constexpr int REPLIES = 15;
    std::string error;
    Log::Show(Log::Level(3));
    Log::Listen([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error && line.starts_with("message ")) error = line;  // thrown by a handler
    });
    for (const ShowcaseRow* row : share.rows) {
        ReplyFuzz storm(*row, Fuzzer::GetSeed());
        storm.SendReplies(REPLIES * Fuzzer::GetLength());
        error.clear();
        storm.doing(storm.title + ", valid replies again");
        for (const RspMsgCntx& reply : storm.good) ReplyFuzz::Tell(reply);
        for (int i = 0; i < 30; ++i) Engine::Frame(1.0f / 60);
        CHECK(error.empty(), storm.title, error.substr(0, 200));
    }
    Log::Listen({});
}
