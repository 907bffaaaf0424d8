// Presses random buttons in windows, fights and at home. Each press must have an effect and leave no window behind, and
// there must always be something to press. If the player can't have an offer, the game must say so before it asks for a
// confirmation of the price.
//     ./test crawl                the same presses each time
//     CRAWL=100 ./test crawl      a hundred times as many; SEED=7 presses other buttons
//     CRAWL=100 ./test trouble    with lost replies, midnight, mails and requests by another player in between
//     SAVE=FILE ./test crawl      as the player saved by KEEP=FILE DAYS=21 ./test "four weeks"; also for ./test dots
#include <random>
#include <ranges>
#include <regex>

#include "Battles.h"
#include "Buying.h"
#include "CameraMgr.h"
#include "Clock.h"
#include "Days.h"
#include "Drops.h"
#include "Engine.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "ItemType.h"
#include "Keys.h"
#include "KitArea.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitInput.h"
#include "KitLabel.h"
#include "KitRoot.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "Letters.h"
#include "Log.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "PetHomeLandSysMgr.h"
#include "ProtocolId.h"
#include "SampleHouse.h"
#include "SampleHousehold.h"
#include "SceneView.h"
#include "ScreenRecord.h"
#include "SecondClient.h"
#include "Show.h"
#include "ShowType.h"
#include "Showcase.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Touch.h"
#include "UnionHallWindow.h"
#include "Watchdog.h"
#include "World.h"
#include "XwAmountPicker.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterWindow.h"
#include "XwCityMainUICtrl.h"
#include "XwHudButton.h"
#include "XwInstanceItem.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwPhantomTowerWindow.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwRegnMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwTopDialog.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "backpack.h"
#include "creature.h"
#include "friend_fights.h"
#include "friends.h"
#include "game_session.h"
#include "home_land_farm.h"
#include "item_tables.h"
#include "named_currencies.h"
#include "named_people.h"
#include "named_places.h"
#include "online_gifts.h"
#include "team_party.h"
#include "two_player_team_pvp.h"

namespace {

int ReadEnvironment(const char* name) { return std::getenv(name) ? std::max(1, std::atoi(std::getenv(name))) : 1; }

constexpr struct Exception {
    const char *where, *why;
} EXCEPTIONS[] = {
    {"/Purses/", "the shop that it opens may already be open"},
    {"Wheel/", "no effect while the wheel turns"},
    {"/Seat(Clone)/Sprite", "the seat is empty, or its creature is already shown"},
    {"/Pedestal/Sprite", "the pedestal is empty, or has no profile to open"},
    {"/AmountPicker/", "no effect if only one is available"},
    {"/SmithMaterial(Clone)/Less", "no effect without material"},
    {"Tab/Empty", "no effect on an empty place"},
    {"/PrivacyWindow_UI", "would end the program"},
    {"/TouchScreen/", "the player may already be there"},
    {"/ActionView(Clone)/", "only plays an animation"},
    {"/EvolutionPanel", "ignores taps while its last text appears"},
    {"/CharacterShowPanel/Grid/", "the page is already open"},
    {"/XwBattleManager", "a round takes time, and the screen fades out afterwards"},
    {"/Transition", "fades by itself"},
    {"/ComeUpResourceWindow", "shows one message after the other"},
    {"/TaskDialogWindow_UI_Root", "stays open until the player taps"},
    {"/Tutorial", "stays open across windows"},
};
bool IsException(const std::string& where) {
    return std::ranges::any_of(EXCEPTIONS,
                               [&](const Exception& exception) { return where.find(exception.where) != where.npos; });
}

// What the screen shows, by object path: texts without the digits of clocks, pictures, colours and positions.
using Look = std::map<std::string, std::string>;
void Add(Look& look, const Object& object, const std::string& place) {
    std::string& what = look[place];
    if (const auto label = object.Get<KitLabel>()) what = label->GetText();
    if (what.find(':') != what.npos || what.find("秒") != what.npos)
        std::erase_if(what, [](char c) { return isdigit(c); });
    if (const auto sprite = object.Get<KitSprite>())
        what += sprite->GetSpriteName() + (sprite->IsGray() ? "gray" : "") + Format("{0}", sprite->GetFillAmount());
    if (const auto toggle = object.Get<KitToggle>()) what += toggle->GetValue() ? "+" : "-";
    if (const auto widget = object.Get<KitWidget>()) {
        const Color c = widget->GetColor();
        for (const float part : {c.r, c.g, c.b, c.a}) what += char('A' + int(part * 20));
    }
    const Vec3 at = object.GetLocalPosition();
    what += std::to_string(int(at.x / 3)) + "," + std::to_string(int(at.y / 3));
    std::map<std::string, int> same;
    for (const Object* child : object.GetChildren())
        if (child->IsActive())
            Add(look, *child, place + "/" + child->GetName() + std::to_string(same[child->GetName()]++));
}
Look TakeLook() {
    Look look;
    for (const auto& camera : KitCamera::All())
        if (const auto root = camera->GetWindowRoot()) {
            Add(look, *root, root->GetName());
            look["order"] += root->GetName();  // a covered window may come to the top
        }
    return look;
}
// Whether the screen has changed since `before`. Ignores what already changed between `earlier` and `before`.
bool Differs(const Look& earlier, const Look& before, const Look& after) {
    const auto get = [](const Look& look, const std::string& place) {
        const auto found = look.find(place);
        return found == look.end() ? std::string("nothing") : found->second;
    };
    const auto changes = [&](const auto& entry) {
        const std::string was = get(before, entry.first);
        return get(after, entry.first) != was && get(earlier, entry.first) == was;
    };
    return std::ranges::any_of(before, changes) || std::ranges::any_of(after, changes);
}

// Whether the button belongs to a group and is the selected one, so that pressing it does nothing.
bool IsChosen(const Object& button) {
    const auto toggle = button.Get<KitToggle>();
    if (toggle && toggle->GetGroup() && toggle->GetValue()) return true;
    const Object* parent = button.GetParent();
    const bool isRow = parent && parent->GetName().ends_with("(Clone)") && parent->GetAllBelow<KitBox>().size() == 1;
    const Object& row = isRow ? *parent : button;
    return std::ranges::any_of(row.GetAllBelow<KitSprite>(), [](const auto& sprite) {
        return sprite->GetSpriteName().ends_with("chosen") || sprite->GetSpriteName() == "tab_on";
    });
}

struct Button {
    Ref<KitBox> box;
    std::string path, name;
    Vec2 at;
    std::string Key() const {  // the same for all rows of a list
        std::string key = path + name;
        std::erase_if(key, [](char c) { return isdigit(c); });
        return key;
    }
};

bool IsExit(const Button& button) { return button.name == "CloseButton" || button.name == "beside"; }
bool IsNo(const Button& button) { return button.box->GetObject().GetName().starts_with("Cancel") || IsExit(button); }

bool IsOnMainScreen(const std::vector<Button>& buttons) {
    return std::ranges::any_of(buttons,
                               [](const Button& b) { return b.path.starts_with("/SceneObj(Clone)/CityMainUI"); });
}

// Adds what can be tapped on the map where nothing covers it: NPCs, doors, grass, fields, and the way to each side.
void AddPlaces(KitBox& ground, std::vector<Button>& all) {
    const Ref<KitCamera> eye = CameraMgr::SharedInstance()->Camera();
    for (const auto& area : Engine::FindAll<KitArea>(false)) {
        const Object& place = area->GetObject();
        const Vec2 at = eye->WorldToScreen(place.GetPosition()).Flat();
        if (Touch::FindAt(at) == &ground)
            all.push_back({&ground, "/TouchScreen/" + place.GetName(), place.GetName(), at});
    }
    for (const auto& [name, at] :
         {std::pair{"up", Vec2{640, 690}}, {"down", {640, 30}}, {"left", {30, 360}}, {"right", {1250, 360}}})
        if (Touch::FindAt(at) == &ground) all.push_back({&ground, std::string("/TouchScreen/") + name, name, at});
}

// Returns the buttons of the top window and of those below, down to the first that covers the screen.
std::vector<Button> FindButtons() {
    std::vector<Button> all;
    const Refs<KitCamera> cameras = KitCamera::All();
    for (const auto& camera : cameras | std::views::reverse) {
        if (!camera->IsInWindow()) continue;
        const SceneView touched(*camera, SceneView::Touchable);
        for (const SceneItem& item : touched.GetItems() | std::views::reverse) {
            KitBox& box = static_cast<KitBox&>(*item.component);
            const Object& object = box.GetObject();
            const Rect area = box.GetArea();
            const bool isCover = area.width > KitRoot::WIDTH;
            const Vec2 middle{area.x + area.width / 2, area.y + area.height / 2},
                at = isCover ? Vec2{4, 4} : touched.ToPixels(item.frame * Vec3(middle.x, middle.y)).Flat();
            const auto label = object.GetBelow<KitLabel>();
            const std::string text = label ? label->GetText().substr(0, label->GetText().find('\n')) : "";
            const auto sprite = object.Get<KitSprite>();
            const bool isGray = sprite && (sprite->IsGray() || sprite->GetSpriteName() == "btn_gray");
            const bool isHeld = box.onPress && !box.onClick;  // only acts while it is held
            if (Driver::ReactsToTouch(box) && !object.Get<KitInput>() && !isGray && !isHeld && !IsChosen(object) &&
                Touch::FindAt(at) == &box)
                all.push_back({box, object.GetPath(),
                               isCover         ? "beside"
                               : !text.empty() ? text
                                               : object.GetName(),
                               at});
            if (isCover && object.GetTag() == Keys::NO_WINDOW) AddPlaces(box, all);
            if (isCover) return object.GetPath().starts_with("/LockScreen") ? std::vector<Button>() : all;
        }
    }
    return all;
}

std::string WithoutNumbers(const std::string& text) { return std::regex_replace(text, std::regex("[0-9]"), ""); }
bool HasNumber(const std::string& text, int number) {
    return std::regex_search(text, std::regex("(^|[^0-9])" + std::to_string(number) + "([^0-9]|$)"));
}
std::string ReadTexts(const Object& window) {
    std::string all;
    for (const auto& label : window.GetAllBelow<KitLabel>()) all += label->GetText() + " ";
    return std::regex_replace(all, std::regex("\\[[0-9a-f-]+\\]|\n"), "");
}

// A dialog that asks whether to pay for something. `things` are the items that it names or shows.
struct Question {
    Button yes;
    std::string text, key;  // the key is the text without numbers
    std::vector<int> things;
};
std::optional<Question> FindQuestion() {
    constexpr const char* WINDOWS[] = {"/QueryWindow", "/WastageWindow", "/ConsumeQuery", "/AmountWindow", "/BuyGold"};
    for (const Button& yes : FindButtons()) {
        const Object* window = &yes.box->GetObject();
        const bool isYes = window->GetName().starts_with("Confirm") || window->GetName() == "Buy";
        if (!isYes || std::ranges::none_of(WINDOWS, [&](const char* path) { return yes.path.starts_with(path); }))
            continue;
        while (window->GetParent()) window = window->GetParent();
        Question asked{.yes = yes, .text = ReadTexts(*window)};
        asked.key = WithoutNumbers(asked.text);
        std::set<std::string> pictures;
        for (const auto& sprite : window->GetAllBelow<KitSprite>()) pictures.insert(sprite->GetSpriteName());
        for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
            if (pictures.contains(std::to_string(item.m_id)) || asked.text.find(item.m_name) != std::string::npos)
                asked.things.push_back(item.m_id);
        if (!asked.things.empty()) return asked;
    }
    return {};
}

void Press(Driver& game, Vec2 at) {
    Touch::Down(at);
    game.Frames(2);
    Touch::Up(at);
    game.Frames(2);
    game.Settle();
    game.Wait(0.5f);
    game.Settle();
}

// Number of requests, without those that the client sends by itself.
int CountAsked(TestServer& server) {
    constexpr int HEARTBEAT = 1000, MOVES = 2004, NEWS = 5010;
    int count = 0;
    for (const auto& [id, type] : server.GetRequests())
        if (id != HEARTBEAT && id != MOVES && id != NEWS) count += server.Count(id);
    return count;
}
// Presses the button. Returns whether the player would notice an effect.
bool PressHasEffect(Driver& game, const Button& button) {
    const auto look = [] {
        XwPopupWindow::HidePopupWindow();  // a message may repeat
        return TakeLook();
    };
    const Look earlier = look();
    game.Wait(0.2f);
    const Look before = look();
    const int asked = CountAsked(game.server);
    if (Touch::FindAt(button.at) != button.box) return true;  // something covers it now
    // Most slots only act while they are held.
    const bool isButton = button.box->HasListener() || button.box->Get<KitToggle>();
    Press(game, button.at);
    return !isButton || CountAsked(game.server) != asked || Differs(earlier, before, TakeLook());
}
// Presses the button again after another one beside it: it may have had no effect because it was already selected,
// or at its limit.
bool DoesAfterAnother(Driver& game, const Button& button) {
    const std::string group = button.path.substr(0, button.path.rfind('/'));
    const auto find = [](const std::string& path, const std::string& name) {
        const std::vector<Button> all = FindButtons();
        const auto same = std::ranges::find_if(all, [&](const Button& b) { return b.path == path && b.name == name; });
        return same == all.end() ? std::nullopt : std::optional(*same);
    };
    for (const Button& other : FindButtons()) {
        if (other.box == button.box || !other.path.starts_with(group) || other.name == "beside") continue;
        if (const auto beside = find(other.path, other.name)) Press(game, beside->at);
        const auto again = find(button.path, button.name);
        if (!again || PressHasEffect(game, *again)) return true;
    }
    return false;
}

struct Crawler : Game {
    explicit Crawler(int number, bool isRich = true)
        : Game(IN_THE_GAME), dice(uint64_t(ReadEnvironment("SEED")) * 1000 + uint64_t(number)) {
        GetDice(server).Seed(number);
        JoinGuild(server, GetGuilds(server).front(), server.player.info.id, Guild::PRESIDENT);
        GiveHouse(server, 1, 1, server.player);
        server.player.Get<World>() = {.area = Named::TOWN};
        EndStory(server.player);
        if (!LoadSavedPlayer() && isRich) MakeAdvancedPlayer(*this);
        if (number % 2 == 0) OpenPayments(*this);
        Wait(3);
        Settle();
        Log::Show(Log::Level(3));
        Log::Listen([this](Log::Level level, const std::string& line) {
            const bool isPlanned = line.starts_with("ParseCmd Not enough") ||  // caused by the test
                                   line.ends_with(std::to_string(XwProtocol::UNREADABLE)) ||
                                   (line.starts_with("E_LOGIN_LOGIN_SERVER") && refusal == PLANNED_REFUSAL);
            if (level == Log::Level::Error && !isPlanned) error = line;
        });
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &Crawler::Hear);
    }
    ~Crawler() {
        Log::Listen({});
        Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &Crawler::Hear);
    }
    void Hear(const RspMsgCntx& reply) {
        if (reply.code) refusal = XwProtocol::GetErrorMsg(reply.cmd).msg;
    }

    // Continues as the player in the file that the variable SAVE names. Returns false if it isn't set.
    bool LoadSavedPlayer() {
        const char* file = std::getenv("SAVE");
        if (!file) return false;
        Clock::Start(DateTime(2026, 6, 22, 4, 0, 0));
        Server kept({.file = file, .lockTimeout = 60});  // other processes open the file, too
        server.FeatureData::Load(kept.FeatureData::Save());
        server.player.Load(kept.GetPlayers().at(0)->Save());
        StartAgain(IN_THE_GAME);
        return skipsSyncCheck = true;
    }

    void Press(Vec2 at) { ::Press(*this, at); }
    static bool IsRoundPlayed() {
        const auto& battle = XwBattleEntityManager::m_self;
        return battle && !battle->m_isInSelectingSkill;
    }
    // Silently adds or removes items, as far as the player has room or has them, and returns the actual change. HEALTH
    // instead makes all creatures faint (count < 0), or gives them their health back.
    int Change(int thing, int count) {
        server.WithLock([&] {
            Player& player = server.player;
            if (thing == HEALTH) {
                for (Card& card : player.cards)
                    if (count < 0) health[card.id] = std::exchange(card.hp, 0);
                    else card.hp = health.try_emplace(card.id, card.hp).first->second;
                return player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player.cards});
            }
            const int before = player.CountItem(thing);
            player.AddItem({.itemId = thing, .itemCount = count});
            const int after = player.CountItem(thing);
            count = after - before;
            player.Push(UpdataItemMsgSC{.itemList = {{.itemId = thing, .itemCount = count, .itemRemain = after}},
                                        .showType = SHOWN_ELSEWHERE});
        });
        Poll();
        return count;
    }
    // Returns to the button and presses it again. Returns the question if it is the same as before.
    std::optional<Question> AskAgain(const Button& button, const Question& wanted) {
        for (int closed = 0; closed < 4; ++closed) {
            const std::vector<Button> all = FindButtons();
            const auto same =
                std::ranges::find_if(all, [&](const Button& b) { return b.path == button.path && b.at == button.at; });
            const auto next = same == all.end() ? std::ranges::find_if(all, IsNo) : same;
            if (next == all.end()) return {};
            Press(next->at);
            if (next != same) continue;
            const auto asked = FindQuestion();
            return asked && asked->key == wanted.key ? asked : std::nullopt;
        }
        return {};
    }
    // Confirms a question. This must not be refused, and must cost what the question has said.
    void ConfirmQuestion(const Question& asked, const std::string& where) {
        const auto count = [&] {
            std::map<int, int> all;
            for (const ItemMsg& item : server.player.items)
                if (item.itemId != Player::EXPERIENCE) all[item.itemId] += item.itemCount;  // falls with a new level
            return all;
        };
        const std::map<int, int> before = count();
        const int requests = CountAsked(server);
        std::string said = asked.text;
        for (const auto& picker : Engine::FindAll<XwAmountPicker>(false))  // in the window that asks
            said += std::to_string(picker->GetAmount()) + " ";
        refusal.clear();
        XwPopupWindow::HidePopupWindow();
        Press(asked.yes.at);
        if (CountAsked(server) == requests)
            for (const auto& popup : Engine::FindAll<XwPopupWindow>(false))
                refusal = popup->GetObject().GetBelow<KitLabel>()->GetText();
        if (!refusal.empty())
            return test::Fail("Refused after the question", 0, asked.text + "was refused: " + refusal + where);
        for (std::map<int, int> after = count(); const auto& [id, had] : before)
            if (const int paid = had - after[id]; paid > 1 && !HasNumber(said, paid))
                test::Fail("Price differs", 0,
                           std::to_string(paid) + XwItemDataMgr::GetItemName(id) + " for " + asked.text + where);
    }
    // Takes away an item, or the room for more of it, and presses the button again. Returns whether it asked the same.
    bool RepeatWithout(int thing, int count, const Button& button, const Question& asked) {
        const auto isPile = [=](const ItemMsg& item) { return item.itemId == thing && !item.id; };
        const bool isThere = thing == HEALTH ? count < 0 : std::ranges::any_of(server.player.items, isPile);
        const std::string lack = (count < 0 ? ", without " : ", without room for ") +
                                 (thing == HEALTH ? "health" : XwItemDataMgr::GetItemName(thing));
        if (!isThere || (count > 0 && server.player.CountRoom(thing) >= MORE_THAN_ANY_AMOUNT)) return false;
        if (!lacked.insert(asked.key + lack).second) return false;
        const int changed = Change(thing, count);
        const auto again = AskAgain(button, asked);
        if (again) ConfirmQuestion(*again, lack + ": " + button.path + " after " + Way());
        Change(thing, -changed);
        return again.has_value();
    }
    // If the button has opened a question, repeats it without one of its items, without stamina, room or healthy
    // creatures.
    void RepeatForEachShortage(const Button& button) {
        const auto asked = FindQuestion();
        const auto getWindow = [](const Button& one) { return one.path.substr(0, one.path.find('/', 1)); };
        if (!asked) return;
        if (getWindow(button) == getWindow(asked->yes)) return;  // the button is inside the question
        std::vector<int> things = asked->things;
        std::ranges::sort(things);  // money first: after a payment the question may never come again
        things.insert(things.end(), {Player::ACTION_POINTS, Player::TIRED, Player::CAPACITY, HEALTH});
        for (const int thing : things)
            if (RepeatWithout(thing, -MORE_THAN_ANY_AMOUNT, button, *asked) ||
                RepeatWithout(thing, MORE_THAN_ANY_AMOUNT, button, *asked))
                return;
    }
    using Overlay = std::pair<Ref<Object>, std::string>;
    // Returns the windows above the window stack, with their texts, since the same window may ask the next question.
    std::vector<Overlay> GetOverlays() {
        std::vector<Overlay> all;
        for (const auto& camera : KitCamera::All()) {
            const Ref<Object> root = camera->GetWindowRoot();
            if (root && root->GetName() == "UIWindowRoot") all.clear();
            else if (root && root->IsActive()) all.emplace_back(root, WithoutNumbers(ReadTexts(*root)));
        }
        return all;
    }
    // Whether a window that isn't part of the scene or listed in EXCEPTIONS is still open after ten
    // seconds.
    bool Stays(const Ref<Object>& root) {
        if (root && (root->GetPath().starts_with("/SceneObj") || IsException(root->GetPath()))) return false;
        for (int waited = 0; waited < 10 && root && root->IsActive(); ++waited) Wait(1);
        return root && root->IsActive();
    }
    void Arrive() {
        constexpr int MAX_SECONDS = 10;
        const auto isWalking = [] {
            const auto& hero = XwMainPlayerController::m_self;
            return hero && hero->CheckState(XwCharacterControllerBase::CharacterState::ASTAR_PATH_FINDING);
        };
        for (int waited = 0; isWalking() && waited < MAX_SECONDS; ++waited) {
            Wait(1);
            Settle();
        }
    }
    // Scrolls some lists, to reach all of their rows.
    void Scroll() {
        for (const auto& list : Engine::FindAll<KitScroll>(false))
            if (dice() % 2) list->SetProgress(float(dice() % 4) / 3);
        Frames(2);
        Settle();
    }
    // Returns a random one of those that were chosen least often.
    template <class All, class Name>
    auto Choose(All all, const Name& name) {
        const auto count = [&](const auto& one) -> int& { return chosen[std::invoke(name, one)]; };
        const int least = count(*std::ranges::min_element(all, {}, count));
        std::erase_if(all, [&](const auto& one) { return count(one) > least; });
        const auto one = all[dice() % all.size()];
        ++count(one);
        return one;
    }
    std::string Way() const {
        std::string all;
        for (const auto& step : pressedButtons) all += (all.empty() ? "" : " > ") + step;
        return all;
    }

    virtual bool Disturb() { return false; }  // called before each press; returns whether something may disturb it
    virtual void CheckAfterwards() { Check(*this, Way()); }

    void Walk(int presses) {
        const int inFights = presses / 8;  // which are slow
        for (int i = 0, fighting = 0; i < presses && fighting < inFights; ++i) {
            fighting += bool(XwBattleEntityManager::m_self);
            if (dice() % 2) {
                Arrive();
                Scroll();
            }
            std::vector<Button> buttons = FindButtons();
            for (int waited = 0; (buttons.empty() || IsRoundPlayed()) && waited < (buttons.empty() ? 90 : 30);
                 ++waited) {
                server.Release();
                Wait(1);
                Settle();
                buttons = FindButtons();
            }
            if (buttons.empty()) {
                const Ref<KitBox> cover = Touch::FindAt({640, 360});
                return test::Fail(
                    "Nothing to press", 0,
                    (cover ? "under " + cover->GetObject().GetPath() : "on the screen") + " after " + Way());
            }
            if (IsOnMainScreen(buttons)) pressedButtons.clear();
            // If no button is new, rather leaves the window.
            const bool isNew = std::ranges::any_of(buttons, [&](const Button& b) { return !chosen[b.Key()]; });
            if (!isNew && dice() % 2 && std::ranges::any_of(buttons, IsExit))
                std::erase_if(buttons, std::not_fn(IsExit));
            const Button button = Choose(buttons, &Button::Key);
            pressedButtons.push_back(button.name);
            doing(Way());
            const XwWindowID place = XwUIWindowMgr::m_staCurrWindowId;
            const std::vector<Overlay> over = GetOverlays();
            const bool isTroubled = Disturb();
            if (!PressHasEffect(*this, button) && !isTroubled && !IsException(button.path) &&
                !DoesAfterAnother(*this, button))
                test::Fail("Does nothing", 0, button.path + " after " + Way());
            if (XwUIWindowMgr::m_staCurrWindowId != place && !isTroubled)
                for (const Overlay& overlay : GetOverlays())
                    if (const Ref<Object>& root = overlay.first; std::ranges::count(over, overlay) && Stays(root))
                        test::Fail("Window stays open", 0, root->GetPath() + " after " + Way());
            if (!isTroubled) RepeatForEachShortage(button);
            if (!error.empty()) test::Fail("Error", 0, std::exchange(error, "") + " after " + Way());
            if (isTroubled && dice() % 3 == 0) CheckAfterwards();
        }
        CheckAfterwards();
    }

    static constexpr const char* PLANNED_REFUSAL = "今天不行。";
    static constexpr int HEALTH = 0, MORE_THAN_ANY_AMOUNT = 1'000'000'000;  // used as an item id; more than any amount
    std::map<int64_t, int> health;                                          // of fainted creatures, to restore it
    std::set<std::string> lacked;                                           // questions with what was lacking
    std::string error, refusal;
    Watchdog doing;
    std::mt19937_64 dice;
    std::map<std::string, int> chosen;  // how often, by key
    Strings pressedButtons;
};

// Opens a place that buttons and tasks lead to.
void OpenPlace(Crawler& game) {
    static const EnumNames places = ReadEnumNames(EnumList(OpenUIStyle()));
    std::vector<int> ids;
    for (const auto& [id, name] : places) ids.push_back(id);
    XwUIDataMgr::OpenUI(game.Choose(ids, [](int id) { return std::to_string(id); }));
}
// Opens one of the two windows that list kinds of fights.
void OpenMode(Crawler& game) { game.Open(game.dice() % 2 ? "XwEnterWinPVE" : "XwEnterWinPVP"); }
// Goes to a random NPC.
void Visit(Crawler& game) {
    constexpr int MAX_SECONDS = 60;
    const auto& people = XwSceneDataMgr::GetAllLocalNpcInfo();
    while (!XwMainPlayerController::m_self->SeekNpc(people[game.dice() % people.size()].m_id)) continue;
    for (int waited = 0; XwTopDialog::IsInIdle() && waited < MAX_SECONDS; ++waited) {
        game.Wait(1);
        game.Settle();
    }
}
void Fight(Crawler& game) {
    BeginBattle(game.server.player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = Named::SHEN_DU});
    XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(Named::SHEN_DU));
}
// Goes to the home land, to something that stands there, and interacts with it.
void GoHome(Crawler& game) {
    if (!PetHomeLandSysMgr::m_inHomeLandSys) {
        XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
        game.Settle();
        const char* way = game.ShowsText("HOMELAND_ENTER") ? "HOMELAND_ENTER" : "HOMELAND_GO";  // the house may be sold
        if (!game.ShowsText(way)) return;  // no land yet after a new start
        game.TapText(way);
        game.Wait(4);
        game.Settle();
    }
    const auto& thing = game.Choose(Engine::FindAll<KitArea>(false),
                                    [](const Ref<KitArea>& area) { return area->GetObject().GetPath(); });
    XwMainPlayerController::m_self->MoveToTarget(thing->GetObject().GetPosition(),
                                                 XwCharacterControllerBase::Range::E_2_TILE);
    game.Arrive();
    for (const Button& button : FindButtons())  // not if an announcement has just opened above it
        if (button.path.ends_with("/InteractionBtn")) return game.Press(button.at);
}

// Restarts the game a day later, at another hour.
void ComeBack(Crawler& game) {
    game.pressedButtons = {"restart"};  // if the login fails, earlier presses aren't the cause
    Clock::Start(Clock::UtcNow().AddDays(1 + double(game.dice() % 24) / 24));
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
}

// Takes everything that the red dots of the main screen lead to.
struct Collector : Crawler {
    Collector() : Crawler(1, false) {
        if (!skipsSyncCheck) server.player.info.level = 22;
        StartAgain(IN_THE_GAME);
        Wait(5);
        Settle();
    }
    Strings GetLit() {
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        Poll();
        Wait(1);
        Settle();
        Strings lit;
        for (const auto& button : XwCityMainUICtrl::m_self->GetObject().GetAllBelow<XwHudButton>(true))
            if (const std::string name = button->GetObject().GetName();
                button->GetObject().IsSelfActive() &&
                XwSetRedPoint::CountWaiting(name))  // even if it was opened before
                lit.push_back(name);
        return lit;
    }

    static bool Shows(const Object& object, const char* sprite) {
        return std::ranges::any_of(object.GetAllBelow<KitSprite>(),
                                   [=](const auto& one) { return one->GetSpriteName() == sprite; });
    }
    enum Use { NONE, LEAVES, IS_MARKED, TAKES };
    static Use GetUse(const Button& button) {
        static const std::set<std::string> TAKING = {
            "领取",   "全部领取", "收下",   "全部收下",     "都不留了", "好",       "好呀",   "转",  "请它来",
            "一起走", "摘一颗",   "收东西", "看看挖到什么", "收工",     "收下谢礼", "开箱子", "Take"};
        const Object& object = button.box->GetObject();
        if (TAKING.contains(button.name) || (Shows(object, "basket") && Shows(object, "rays"))) return TAKES;
        return Shows(object, "red_dot") ? IS_MARKED : IsExit(button) ? LEAVES : NONE;
    }
    void SignIn() {
        for (const Ref<Object>& day : Find("XwRegnSubkey(Clone)"))
            if (XwRegnMgr::CanSignIn() && Shows(*day, "row_chosen")) {
                KitBox::On(*day).Click();
                return Settle();
            }
    }
    void ChooseStage() {  // FindButtons leaves out the selected stage of a bar
        for (const Ref<Object>& stage : Find("Marks/*"))
            if (Shows(*stage, "red_dot")) {
                KitBox::On(*stage).Click();
                return Settle();
            }
    }
    void Harvest() {  // sends what a field's window would send
        const PlayerId me = server.player.info.id;
        for (const House& house : std::vector(AdvanceHouses(server)))
            for (const House::Plot& plot : house.plots)
                if (house.owner == me && plot.plantId) {
                    HttpMgr::HttpCmdRequest(GainAwardCS{house.areaId, house.houseId, plot.farmId});
                    Settle();
                }
    }
    // Presses buttons that take something, until the server refuses, then those with a red dot, then exits.
    void Follow(const std::string& mainButton) {
        constexpr int MAX_PRESSES = 100, MAX_PRESSES_PER_BUTTON = 5;
        std::map<std::string, int> pressed;
        if (mainButton == "HomeLandBtn") return Harvest();
        const Refs<Object> found = Find(mainButton);
        if (found.empty()) return;  // its reward was taken in another window
        KitBox::On(*found[0]).Click();
        Settle();
        for (int i = 0; i < MAX_PRESSES; ++i) {
            doing(Way());
            Wait(1);
            Settle();
            SignIn();
            ChooseStage();
            std::vector<Button> buttons = FindButtons();
            if (IsOnMainScreen(buttons)) return;
            const auto count = [&](const Button& b) -> int& {
                return pressed[b.path + b.name + Format("{0}", b.at.x)];
            };
            std::erase_if(buttons, [&](const Button& b) {
                return !GetUse(b) || count(b) >= (GetUse(b) == TAKES ? MAX_PRESSES : MAX_PRESSES_PER_BUTTON);
            });
            if (buttons.empty()) continue;  // something is still moving
            const Button next = *std::ranges::max_element(
                buttons, {}, [&](const Button& b) { return std::pair(GetUse(b), -count(b)); });
            ++count(next);
            pressedButtons.push_back(next.name);
            refusal.clear();
            Press(next.at);
            if (!refusal.empty()) count(next) = MAX_PRESSES;
        }
    }
};

// Disturbs the presses: replies are lost, late or refused, midnight passes, mails arrive, and another player sends
// requests. Once this is over, client and server must have the same data.
struct Unlucky : Crawler {
    explicit Unlucky(int number) : Crawler(number) {
        server.CreateAvatar(neighbour.player, "石榴", "VN2_Hero_Du");
        GiveTeam(server, neighbour.player, 60);
        neighbour.LogIn();
    }
    bool Disturb() override {
        const PlayerId me = server.player.info.id;
        const auto fault = [this](TestServer::Fault what) {
            return [=, this] {  // one reply, or some in a row
                for (size_t i = dice() % 4; i < 4; ++i) {
                    ++planned;
                    server.Next(what);
                }
            };
        };
        const auto hers = [this](const auto&... requests) {
            return [=, this] {
                EndFaults();  // or they would hit this request
                (neighbour.Ask(requests), ...);
            };
        };
        const std::pair<const char*, std::function<void()>> events[] = {
            {"(server error)", fault(TestServer::REFUSED)},
            {"(reply cut off)", fault(TestServer::CUT_OFF)},
            {"(reply lost)", fault(TestServer::VANISHED)},
            {"(reply late)", fault(TestServer::HANGING)},
            {"(refused)",
             [this] {
                 ++planned;
                 server.NextError(PLANNED_REFUSAL);
             }},
            {"(fight connections lost)", [this] { server.CloseFightConnections(); }},
            {"(server restart)",
             [this] {
                 server.Stop();
                 server.Start();
             }},
            {"(midnight)", [] { Clock::Start(Clock::UtcNow().AddSeconds(Days::SecondsToMidnight() + 1)); }},
            {"(new mail)",
             [this] {
                 server.WithLock([&] { SendMail(server, server.player, "路上捡的", "", {{Player::GOLD, 5}}); });
             }},
            {"(invited to a friendly fight)", hers(FriendFightCS{.targetId = me})},
            {"(friend request)", hers(ApplyFriendCS{.friendId = me})},
            {"(invited to the valley for two)",
             hers(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1}, TeamInviteCS{.id = me})},
            {"(invited to a fight of two against two)", hers(Team2PInfoCS{}, Team2PInviteCS{.id = me})},
        };
        if (dice() % 3 == 0) return planned > 0;
        const auto& [name, happen] = events[dice() % std::size(events)];
        pressedButtons.push_back(name);
        doing(Way());
        happen();
        return true;
    }
    void EndFaults() {
        for (; planned > 0; --planned) {
            server.Release();  // the client sends no more requests while too many replies are late
            HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
            Settle();
        }
        server.Release();
        Settle();
    }
    void CheckAfterwards() override {
        EndFaults();
        for (int i = 0; i < 5; ++i)  // lost requests are repeated once the questions above are answered
            for (const Button& button : FindButtons())
                if (button.path.starts_with("/QueryWindow") && !button.path.ends_with("/ConfirmButton"))
                    Press(button.at);
        Crawler::CheckAfterwards();
    }

    TestClient neighbour{server, server.GetPlayer("neighbour")};
    int planned = 0;  // faults that may not have happened yet
};

constexpr struct Beginning {
    const char* where;
    int walkers;
    void (*begin)(Crawler&);
} BEGINNINGS[] = {{"place", 4, OpenPlace}, {"mode", 2, OpenMode}, {"visit", 4, Visit},
                  {"fight", 2, Fight},     {"home", 2, GoHome},   {"day", 2, ComeBack}};

struct Walker {
    std::string name;
    int number;
    void (*begin)(Crawler&);
};
const std::vector<Walker> WALKERS = [] {
    std::vector<Walker> all;
    for (const Beginning& b : BEGINNINGS)
        for (int i = 0; i < b.walkers; ++i)
            all.push_back({b.where + (" " + std::to_string(all.size())), int(all.size()), b.begin});
    return all;
}();
const std::vector<Walker> UNLUCKY_ONES =
    std::getenv("CRAWL") ? WALKERS : std::vector{WALKERS[0], WALKERS[6], WALKERS[12]};

void Go(Crawler& game, const Walker& walker, int presses) {
    for (int i = 0; i < ReadEnvironment("CRAWL"); ++i) {
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        game.Arrive();  // the person whom the player is walking to may start a talk or a fight
        game.Wait(1);
        game.Settle();
        if (IsOnMainScreen(FindButtons())) walker.begin(game);  // otherwise in a fight, or at the login
        game.Wait(4);
        game.Settle();
        XwBattleDataMgr::m_staIsAutoPlay = i % 2;  // so that fights end
        game.Walk(presses);
    }
}

// Returns the path of the button's window, empty if it is a dialog.
std::string GetStackedWindow(const std::string& path) {
    constexpr std::string_view STACK = "/UIWindowRoot/Camera/ChildRoot/";
    return path.starts_with(STACK) ? path.substr(0, path.find('/', STACK.size())) : "";
}

// Whether one of the lines shows the amount next to the money's picture or name.
bool ShowsPrice(const Strings& lines, int money, int amount) {
    const std::string id = std::to_string(money), name = XwItemDataMgr::GetItemName(money),
                      icon = money == Named::GOLD  ? "coin"
                             : money == Named::DEW ? "dew"
                                                   : id;
    return std::ranges::any_of(lines, [&](const std::string& line) {
        const auto has = [&](const std::string& what) { return line.find(what) != line.npos; };
        return (has('[' + id + ']') || has('[' + icon + ']') || has(name)) && HasNumber(line, amount);
    });
}

// What the player has done in a window that is then covered by another one.
constexpr struct Covered {
    const char* name;
    void (*leave)(Crawler&);
} COVERED[] = {
    {"a selected move",
     [](Crawler& game) {
         XwCharacterWindow::Create();
         game.Tap(game.Find("SkillItem(Clone)").at(1)->GetBelow<KitLabel>()->GetText());
     }},
    {"a selected study book",
     [](Crawler& game) {
         XwCharacterWindow::Create(XwCharacterWindow::E_SKILL_PANEL);
         game.TapText("SKILL_STUDY");
         game.Tap(game.Find("SkillItem(Clone)").at(1)->GetBelow<KitLabel>()->GetText());
     }},
    {"the creature window's other buttons",
     [](Crawler& game) {
         XwCharacterWindow::Create();
         game.TapText("CREATURE_MORE");
     }},
    {"the map", [](Crawler&) { XwMapWindow::GuildWarCreate(); }},
    {"the smith's materials",
     [](Crawler& game) {
         XwUIResearch::OpenPage(XwUIResearch::TAKE_ITEM);
         game.Wait(1);
         game.TapText("Smith_Fill");
     }},
    {"the smith's items to strengthen another one",
     [](Crawler& game) {
         XwUIResearch::OpenPage(XwUIResearch::TAKE_ITEM);
         game.Wait(1);
         game.TapText("Smith_Better");
         game.TapText("Smith_Fill");
     }},
    {"a selected floor of the tower",
     [](Crawler& game) {
         XwPhantomTowerWindow::Create();
         game.Settle();
         game.Wait(1);
         KitBox::On(Engine::FindOne<PhantomToweItem>()->GetObject()).Click();
     }},
    {"the guild's skills, opened after its shop",
     [](Crawler& game) {
         UnionHallWindow::Create();
         game.Settle();
         game.TapText("GUILD_SHOP");
         game.TapText("GUILD_SKILLS");
     }},
    {"selected creatures for the guild",
     [](Crawler& game) {
         UnionHallWindow::Create();
         game.Settle();
         game.TapText("GUILD_GIFTS");
         game.TapText("GUILD_GIFT_ALL");
     }},
    {"the result of a summon", [](Crawler& game) { game.Open("XwLotteryResult"); }},
};

// What the player has typed must survive news from the server, a question, and a tap beside the window.
void CheckTypedText(Show& show, const std::string& row) {
    const Refs<KitInput> fields = Engine::FindAll<KitInput>(false);
    if (fields.empty()) return;
    Strings before, typed;
    for (const auto& field : fields) {
        before.push_back(field->GetText());
        field->SetText("12");
        typed.push_back(field->GetText());
    }
    show.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = show.player.cards});
    show.player.Push(UpdataItemMsgSC{.itemList = show.player.items});
    show.Poll();
    XwQueryWindow::ShowQueryWindow("", "", "", "", {}, {});
    show.TapText("CANCEL");
    show.Wait(0.3f);
    Press(show, {4, 4});
    for (size_t i = 0; i < fields.size(); ++i) {
        if (fields[i] && fields[i]->GetText() == typed[i]) fields[i]->SetText(before[i]);
        else test::Fail(row.c_str(), 0, "what the player has typed is lost");
    }
}

}  // namespace

// Presses the buttons of the row's window, and of the dialogs that they open.
TEST_MANY("Buttons in the showcase have an effect, log no error and take the price shown", ShowcaseRow::All(),
          const ShowcaseRow& row) {
    constexpr int PRESSES = 20;
    std::string error;
    Log::Listen([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error) error = line;
    });
    std::map<int, int> paid;  // by item; the same press may also bring some, such as a prize
    Show show;
    show.server.edit = [&](const Frames::Record& record) {
        if (record.msgId == UpdataItemMsgSC::MESSAGE && !record.code)
            for (const ItemMsg& item : rec::Decode<UpdataItemMsgSC>(record.body).itemList)
                paid[item.itemId] += std::max(0, -item.itemCount);
    };
    Player& player = show.player;
    player.vipLv = 5;
    std::vector<int> money;
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (item.m_type == ItemType::E_CURRENCY && item.m_id != Player::EXPERIENCE) {
            money.push_back(item.m_id);
            player.AddItem({.itemId = item.m_id, .itemCount = item.m_maxAmount ? item.m_maxAmount / 2 : 50'000});
        }
    row.open(show);
    show.Frames(90);
    CheckTypedText(show, row.name);
    error.clear();
    std::map<std::string, int> pressed;
    std::string home;  // the row's window; others have rows of their own
    Strings screen;
    for (int i = 0; i < PRESSES; ++i) {
        const std::vector<Button> buttons = FindButtons();
        if (buttons.empty() || IsOnMainScreen(buttons)) break;
        const std::string window = GetStackedWindow(buttons[0].path);
        if (home.empty()) home = window;
        const bool isAway = !window.empty() && window != home;
        const auto order = [&](const Button& b) { return !IsExit(b) ? pressed[b.Key()] : isAway ? -1 : 1; };
        const auto asked = FindQuestion();
        const Button next =
            asked && !pressed[asked->key]++ ? asked->yes : *std::ranges::min_element(buttons, {}, order);
        ++pressed[next.Key()];
        const Strings before = std::exchange(screen, ReadScreen(true));  // has the price if a question now covers it
        paid.clear();
        const bool hasEffect = PressHasEffect(show, next);
        const bool isExcepted = next.path.starts_with("/StudyTip") ||                   // the price is further below
                                next.path.find("/PvePrepareWindow") != next.path.npos;  // shows the price of one fight
        for (const int kind : money)
            if (const int price = paid[kind];
                price && !isExcepted && !ShowsPrice(screen, kind, price) && !ShowsPrice(before, kind, price))
                test::Fail(row.name.c_str(), 0,
                           Format("\"{0}\" takes {1} {2}, a price that the screen doesn't show: {3}", next.name, price,
                                  XwItemDataMgr::GetItemName(kind), next.path));
        // The fights of the showcase have no turns, and some tasks lead to a map, which it doesn't have.
        const bool leadsNowhere = next.path.find("/BattleUI/") != next.path.npos ||
                                  next.path.find("/TaskCommonItem(Clone)/") != next.path.npos;
        if (!hasEffect && !leadsNowhere && !IsException(next.path) && !DoesAfterAnother(show, next))
            test::Fail(row.name.c_str(), 0, "\"" + next.name + "\" does nothing: " + next.path);
        if (!error.empty())
            test::Fail(row.name.c_str(), 0, "\"" + next.name + "\" logs an error: " + std::exchange(error, ""));
    }
    Log::Listen({});
}

TEST_EACH("A window that another one has covered looks the same afterwards", COVERED, const Covered& below) {
    unsetenv("SAVE");  // a saved player may lack what the windows need
    Crawler game(1);
    Clock::Set(Clock::UtcNow());  // or bots would chat in the meantime
    below.leave(game);
    game.Wait(4);
    game.Settle();
    const Look earlier = TakeLook();
    game.Wait(1);
    const Look before = TakeLook();
    game.Open("XwMailbox");
    XwUISystem::Instance->DelUI("XwMailbox");
    game.Wait(1);
    game.Settle();
    CHECK(!Differs(earlier, before, TakeLook()), below.name);
}

TEST("dots: after taking all that the main screen's red dots lead to, none are left") {
    // Monday noon in the game, three weeks after the saved player's start.
    Clock::Start(DateTime(2026, 6, 22, 4, 0, 0));
    Collector game;
    Strings lit = game.GetLit();
    CHECK(lit.size() > 5, lit.size());
    for (int rounds = 0; !lit.empty() && rounds < 5; ++rounds) {  // one reward leads to another
        for (const std::string& button : lit) {
            game.GetLit();
            game.Follow(button);
        }
        lit = game.GetLit();
        std::erase_if(lit, [](const std::string& button) { return !XwSetRedPoint::IsOn(button); });  // only offers
    }
    CHECK_EQ(lit, Strings(), game.Way());
}

TEST("dots: at any hour, the same red dots are on as after a new login") {
    Clock::Start(DateTime(2026, 6, 22, 4, 0, 0));
    Collector game;
    for (int i = 0; i < 5; ++i) {
        for (const std::string& button : game.GetLit()) {
            game.GetLit();
            game.Follow(button);
        }
        Clock::Start(Clock::UtcNow().AddSeconds(3600 * 7));
        game.Poll();
        HttpMgr::HttpCmdRequest(OnlineGiftInfoCS{});  // here, time passes faster for the client than for the server
        const Strings lit = game.GetLit();
        game.doing("new login");
        game.StartAgain(Game::IN_THE_GAME);
        game.Wait(5);
        game.Settle();
        CHECK_EQ(game.GetLit(), lit);
    }
}

TEST_EACH("crawl: each press has an effect, leaves no window behind and logs no error", WALKERS, const Walker& walker) {
    constexpr int PRESSES = 50;
    Crawler game(walker.number);
    Go(game, walker, PRESSES);
}

TEST_EACH("trouble: despite faults, the player is never stuck, and nothing is lost or doubled", UNLUCKY_ONES,
          const Walker& walker) {
    constexpr int PRESSES = 15;
    Unlucky game(walker.number);
    Go(game, walker, PRESSES);
}
