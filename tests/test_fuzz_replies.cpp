// Hostile server replies: unrequested, late, duplicated, truncated, or with arbitrary values.
#include "Clock.h"
#include "Drops.h"
#include "Frames.h"
#include "Fuzzer.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "Log.h"
#include "Messenger.h"
#include "MsgNode.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "RandomTap.h"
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
        Begin("opens");
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &ReplyFuzz::Hear);
        Clock::Set(DateTime(2026, 5, 1, 9, 0));
        show.emplace();
        GetDice(show->server).Seed(int(seed));
        saved = show->player.Save();
        savedWorld = show->server.FeatureData::Save();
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
        // Long lists may make a window slow, but each frame has to end.
        interrupt = [this](Driver&) {
            constexpr int MAX_FRAMES = 500;  // a modified server can keep the client busy with requests
            if (++frames > MAX_FRAMES) throw std::runtime_error("too many frames");
            doing(step);
        };
    }

    ~ReplyFuzz() {
        interrupt = {};
        Clock::Release();
    }

    void Begin(const std::string& what) {
        step = title + ", " + what;
        frames = 0;
        doing(step);
    }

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
        std::string body;
        if (known == good.end() || dice.Roll(2)) body = dice.Make(*type);
        else body = dice.Roll(2) ? dice.Change(*type, known->cmd) : Exaggerator(dice).Change(*type, known->cmd);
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
        Begin("reply " + std::to_string(number) + ": " + std::to_string(id) + " " +
              (type ? type->name : "without a record") + (code ? ", refused" : ""));
        const std::string body = MakeBody(id, type);
        for (int times = dice.Roll(10) ? 1 : 2; times > 0; --times)
            if (isFight) Replies::Dispatch(MsgNode{id, code, body});
            else Tell({id, code, body});
    }

    // Returns the record of a reply, null if no listener decodes it.
    static const rec::Type* FindType(int msgId) {
        for (const auto channel : {Replies::HTTP, Replies::HTTP_FIRST})
            for (const auto& [id, type] : Replies::GetSubscriptions(channel))
                if (id == msgId && type) return type;
        return nullptr;
    }

    void Tap() {
        const Vec2 pixel = PickTapPosition(dice);
        const Ref<KitBox> touched = Touch::FindAt(pixel);
        Begin("tap " + (touched ? touched->GetObject().GetPath() : "nothing"));
        Touch::Down(pixel);
        Touch::Up(pixel);
    }

    void SendReplies(int count) {
        for (int i = 0; i < count; ++i) {
            SendRandomReply(i);
            if (dice.Roll(3) == 0) show->Settle();
            if (dice.Roll(10) == 0) Tap();
            if (dice.Roll(20) == 0) LayOutLabels();
            if (dice.Roll(60) == 0) show->Wait(2);
        }
    }

    // Logs in and opens the window once more, now with extreme values in the server's replies.
    void OpenAgain(const ShowcaseRow& row) {
        constexpr int TAPS = 3;
        Begin("opening again");
        show->server.WithLock([&] {
            show->player.Load(saved);
            show->server.FeatureData::Load(savedWorld);
        });
        Exaggerator host(dice);
        show->server.edit = [&](Frames::Record& record) {
            const rec::Type* type = record.code ? nullptr : FindType(record.msgId);
            if (type) record.body = host.Change(*type, record.body);
        };
        Guarded(step, [&] {
            show->LogIn();
            row.open(*show);
            show->Settle();
            for (int i = 0; i < TAPS; ++i) {
                Tap();
                show->Wait(0.3f);
            }
        });
        show->server.edit = {};
    }

    Watchdog doing;
    std::string title, step;
    int frames = 0;  // of the present step
    Fuzzer dice;
    std::vector<RspMsgCntx> good;          // real replies of the server
    FeatureData::Parts saved, savedWorld;  // the player's data and the shared data before the window was opened
    std::optional<Show> show;
};

}  // namespace

TEST_MANY("fuzz: a window survives arbitrary server replies and then handles valid ones", ShowcaseRow::All(),
          const ShowcaseRow& row) {
    constexpr int REPLIES = 15;
    std::string error;
    Log::Show(Log::Level(3));
    Log::Listen([&](Log::Level level, const std::string& line) {
        const bool isThrown = line.starts_with("message ");  // by a handler; long lists may be refused
        if (level == Log::Level::Error && isThrown && !line.ends_with("too many objects")) error = line;
    });
    Driver::fail = {};  // after such replies, taps may miss, also in the next rows in this process
    ReplyFuzz storm(row, Fuzzer::GetSeed());
    for (int round = 0; round < Fuzzer::GetLength(); ++round) {
        Guarded(storm.title, [&] { storm.SendReplies(REPLIES); });
        if (storm.dice.Roll(4) == 0) storm.OpenAgain(row);  // takes as long as everything else
    }
    error.clear();
    for (const RspMsgCntx& reply : storm.good) {
        storm.Begin("valid reply " + std::to_string(reply.msgType));
        ReplyFuzz::Tell(reply);
    }
    storm.show->Frames(30);
    CHECK(error.empty(), storm.step, error.substr(0, 200));
    Log::Listen({});
}
