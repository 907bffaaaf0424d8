// Battles: the stage, effects, and the battle screen.
#include "BattleRules.h"
#include "Engine.h"
#include "EntityMessageManager.h"
#include "GameTimeMgr.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "SampleBattle.h"
#include "SampleCreatures.h"
#include "SampleItems.h"
#include "Show.h"
#include "Showcase.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleDroppingItem.h"
#include "XwBattleEntityManager.h"
#include "XwBattleHudText.h"
#include "XwBattleManager.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwInstanceItem.h"
#include "XwMainCameraController.h"
#include "XwSceneDataMgr.h"
#include "XwSkillActionReviewMgr.h"
#include "XwSkillInfo.h"
#include "XwTutorialDataMgr.h"
#include "live_fight.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"

namespace {

// Repeats effects, so that they can be looked at.
class Repeater : public Component {
public:
    std::vector<std::pair<std::string, Ref<Object>>> effects;  // template and parent
    float first = 0.8f, every = 1.5f;

protected:
    void Started() override { Invoke(&Repeater::Make, first, every); }

private:
    void Make() {
        for (const auto& [effect, place] : effects) {
            place->DestroyChildren();
            ::Make(effect, place);
        }
    }
    XW_TEMPLATE(Repeater, Component)
};
XW_COMPONENT(Repeater)

// Creates an object at a position relative to the centre of the screen. A unit is 64 pixels of a creature's picture.
Object& Place(const Ref<Object>& stage, float x, float y) {
    constexpr float FAR = 21.2f;
    Object& place = Object::Create("Place", stage);
    const Frame& eye = XwMainCameraController::self->m_mainCamera->GetObject().GetWorld();
    place.SetPosition(eye * Vec3(x, y, FAR));
    return place;
}

}  // namespace

SHOWCASE("battle-strikes", "the effect of a hit, for each element") {
    const Ref<Object> stage = SampleStage();
    Repeater& again = stage->Add<Repeater>();
    for (int element = 0; element < 18; ++element) {
        Object& place = Place(stage, -2.05f + 0.82f * float(element % 6), 0.55f - 0.92f * float(element / 6));
        place.SetLocalScale(0.75f);
        Make("Showcase/Hit", place);
        again.effects.push_back({"Effects/Common/Hit_" + std::to_string(element), Object::Create("Effects", place)});
    }
}

namespace {
// Shows two creatures on the stage, and repeats an effect in front of the camera.
void Play(const std::string& effect, float every) {
    const Ref<Object> stage = SampleStage();
    Make("Showcase/Duel", stage);
    Repeater& again = stage->Add<Repeater>();
    again.first = 0.01f;
    again.every = every;
    again.effects.push_back({"Effects/Common/VNP_Eff_BattleEff_" + effect,
                             Object::Create("Effects", XwMainCameraController::self->m_mainCamera)});
}
}  // namespace
SHOWCASE("battle-bell", "a thrown bell calls the player's creature") { Play("DropBallSelf", 1.5f); }
SHOWCASE("battle-called", "a wild creature is caught with a bell") { Play("CatchSuccess_gj", 5); }
SHOWCASE("battle-refused", "a wild creature breaks out of a bell") { Play("CatchFaield", 5); }
SHOWCASE("battle-faint", "creatures of both sides faint") {
    Play("DeadEnemy", 1.3f);
    Engine::FindOne<Repeater>()->effects.push_back(
        {"Effects/Common/VNP_Eff_BattleEff_DeadSelf",
         Object::Create("Effects", XwMainCameraController::self->m_mainCamera)});
}
SHOWCASE("battle-opens", "the animation that opens the battle screen") { Play("SmallScreenOpen", 1.5f); }
SHOWCASE("battle-numbers", "damage, healing and the effectiveness of a move, as rising texts") {
    const Ref<Object> stage = SampleStage(), duel = Make("Showcase/Duel", stage);
    const auto over = [&](const char* who) {
        return Make("HUD/HUDText", duel->Find(who)->Find("Head"))->Get<XwBattleHudText>();
    };
    const auto own = over("Own"), enemy = over("Enemy");
    for (int i = 0; i < 30; ++i) Engine::Frame(1 / 60.f);
    own->ShowCurText("+12", 1, XwBattleHudText::F_GREEN_FONT);
    enemy->ShowCurText("i", 1, XwBattleHudText::F_OTHER_FONT);
    enemy->ShowCurText("-23", 1, XwBattleHudText::F_RED_FONT);
}

// ---- The battle screen. In most rows, the battle waits for the player

namespace {
// Starts a real battle, in which the player's creatures choose their moves automatically.
void Fight(Show& show, XwInstanceItem::Info info) {
    OwnItems();
    info.m_seed = 7;
    for (const int number : {1011, 1081, 1023})
        info.m_playerCardList.push_back(std::make_shared<Card>(SampleCreature(SpeciesId(170100000 + number), 15)));
    for (const int number : {1071, 1021}) info.AddEnemy(SampleCreature(SpeciesId(170100000 + number), 12));
    if (!XwBattleManager::m_self) Object::Create("Battles").Add<XwBattleManager>();
    XwInstanceItem::GoBattle(info);
    show.Frames(3);
    XwBattleDataMgr::m_staIsAutoPlay = true;
}
}  // namespace
SHOWCASE("battle-live", "a whole battle against a trainer, played automatically") {
    Fight(show, {.m_type = XwInstanceType::E_TYPE_NPC, .m_npcInfo = XwSceneDataMgr::GetNpcInfo(Named::DA_JIANG)});
}
SHOWCASE("battle-pair", "a combined move of two creatures in the team") {
    XwCharacterDataMgr::UpdateFetterIntimacyList({.csinfos = {{.groupId = 1, .value = 100, .level = 2}}});
    Fight(show, {.m_type = XwInstanceType::E_TYPE_NORMAL});
    show.Wait(8);
}
SHOWCASE("battle-first", "the tutorial of the first fight") {
    XwTutorialDataMgr::Instance->IsSkipTutorial = false;
    Fight(show, {.m_type = XwInstanceType::E_TYPE_NORMAL});
    XwBattleDataMgr::m_staIsAutoPlay = false;
}
SHOWCASE("battle-wild", "a wild creature appears from the grass") {
    Fight(show, {.m_type = XwInstanceType::E_TYPE_NORMAL});
}
SHOWCASE("battle-catch", "the end of a battle in which a wild creature was caught") {
    Fight(show, {.m_type = XwInstanceType::E_TYPE_NORMAL, .m_isCanCatch = true});
    show.Wait(9);
    const auto& wild = XwBattleEntityManager::m_staCurrEnemyEntity;
    if (wild) wild->ChangeToBeCatchedState({.catchRs = true, .cardInfo = *wild->m_cardInfo}, Named::GRASS_BELL);
}
SHOWCASE("battle", "the battle screen while the player chooses a move") {
    SampleBattle battle;
    XwCharacterEntity &own = battle.First(battle.own), &other = battle.First(battle.enemy);
    BattleRules::Tip("BATTLE_CALLS_OUT", "赛尔叔", other);
    BattleRules::TipAt(own, "BATTLE_USES_MOVE", own, "箬叶刃");
    BattleRules::TipAt(other, "BATTLE_HARDLY_FELT");
    BattleRules::TipAt(other, "BATTLE_USES_MOVE", other, "火星子");
    battle.Choose();
}
SHOWCASE("battle-night", "a battle against a wild creature at night") {
    XwSceneDataMgr::Instance->m_currentCheckPointId = Named::SOFT_SLOPE;
    GameTimeMgr::Instance->SetGameTime({.hour = 23, .minute = 0, .timeRate = 60});
    SampleBattle battle(XwInstanceType::E_TYPE_NORMAL);
    show.Wait(1);
}
SHOWCASE("battle-bag", "the bag in a battle: the kinds of items") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_BAG");
}
SHOWCASE("battle-items", "the bag in a battle: healing items") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_BAG");
    show.TapText("BATTLE_BAG_HEAL");
}
SHOWCASE("battle-bells", "the bag in a battle: bells, which don't work against this opponent") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_BAG");
    show.TapText("BATTLE_BAG_BELLS");
}
SHOWCASE("battle-give", "the bag in a battle: choosing the creature that gets an item") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_BAG");
    show.TapText("BATTLE_BAG_HEAL");
    show.TapAt("100300001");
}
SHOWCASE("battle-uses", "the bag in a battle: choosing the move whose uses are restored") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_BAG");
    show.TapText("BATTLE_BAG_HEAL");
    KitBox::On(show.Find("100300005").at(0)).Click();  // which has to be scrolled into view
    show.TapAt("粽芽兽");
}
SHOWCASE("battle-creatures", "the player's creatures, one of which can be sent in") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_PET");
}
SHOWCASE("battle-switch", "details of a creature before it is sent in, which the opponent can hit hard") {
    constexpr int SCARF = 400200005;
    SampleBattle battle;
    battle.First(battle.enemy).m_activeSkillInfoList = {XwSkillInfo::CreateSkillInfo(SCARF)};
    battle.own->m_wavePoolList[1]->m_characterList[0]->SetCurrHp(40);
    battle.Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_PET");
    show.TapAt("毛栗团");
}
SHOWCASE("battle-great-move", "a great move, during which the screen gets dark") {
    SampleBattle battle;
    XwCharacterEntity& own = battle.First(battle.own);
    own.m_cardInfo->zSkillGrade = 2;
    own.m_zSkillInfo = XwSkillInfo::CreateSkillInfo(400200083);
    own.m_zSkillInfo->m_skillType = XwSkillInfo::SkillType1::E_Z_SKILL;
    own.m_zSkillInfo->SetOwner(own);
    battle.Choose();
    show.Wait(0.7f);
    show.TapText("BATTLE_Z");
    Messenger::Broadcast(XwMacro::CST_BATTLE_BIG_SKILL_SHOW, 0.1f, 2.0f);
}
SHOWCASE("battle-must-switch", "choosing the next creature after one has fainted") {
    SampleBattle battle;
    battle.Choose();
    show.Wait(0.7f);
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);
}
SHOWCASE("battle-move", "the description of a move") {
    SampleBattle().Choose();
    show.Wait(0.7f);
    show.TapAt("skillBtn00/About");
}
SHOWCASE("battle-boards", "statuses and changed stats of the creatures, and the markers of possible targets") {
    SampleBattle battle;
    XwCharacterEntity &own = battle.First(battle.own), &enemy = battle.First(battle.enemy);
    own.SetStage(BattleRules::Atk, 2);
    enemy.SetStage(BattleRules::Spe, -1);
    for (const int status : {XwCharacterBuffer::BuffType::Burn, XwCharacterBuffer::BuffType::Confused})
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, own, status);
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, enemy, int(XwCharacterBuffer::BuffType::Sleep));
    own.m_currUseSkillInfo = own.m_activeSkillInfoList.front();
    Messenger::Broadcast(XwMacro::BATTLE_SELECT_TARGET_VISIBLE, own, true);
    show.Wait(2.5f);
}
SHOWCASE("battle-online", "a live fight against another player, with chat") {
    SampleBattle battle(XwInstanceType::E_REAL_PVP);
    battle.Choose();
    Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, true);
    show.Wait(2.2f);
    show.TapAt("Say");
    Messenger::Broadcast(XwMacro::E_BATTLE_CHAT_SHOW,
                         PVPChatSC{.type = 4, .index = battle.First(battle.enemy).GetBattleIndex()});
}
SHOWCASE("battle-drops", "gold and an item on the field, while they are picked up") {
    SampleBattle battle;
    using Type = XwBattleDroppingItem::DroppingType;
    const Ref<Object> layer = battle.First(battle.own).GetObject().GetParent();
    for (const auto& [type, x, z] :
         {std::tuple(int(Type::E_GOLD), -1.0f, -0.6f), {Type::E_GOLD, 0.0f, 0.3f}, {Type::E_ITEM, 1.5f, 0.0f}})
        XwBattleDroppingItem::Create(type, {.itemId = Named::GRASS_BELL, .itemCount = 2}, 25, layer)
            ->GetObject()
            .SetLocalPosition({x, 0, z});
    show.Wait(1);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_DROPPING_ITEM, true);
    show.Wait(0.5f);
}
SHOWCASE("battle-actions", "the stage on which a creature shows its animations") {
    XwSkillActionReviewMgr::Open(*XwCharacterDataMgr::GetLocalCharacter(Named::BONFIRE_FOX));
    show.Wait(1.6f);
    show.TapText("ACTION_CRASH");
}
SHOWCASE("battle-stone", "the animations of a petrified creature and of one that walks ahead") {
    SampleBattle battle;
    const auto tell = [&](const Ref<XwBattlePlayerEntity>& side, int message) {
        const int64_t who = battle.First(side).GetId();
        EntityMessageManager::SendMsg(who, who, message, {});
    };
    tell(battle.enemy, XwBattleMsgID::E_BT_STONE);
    tell(battle.own, XwBattleMsgID::E_BT_GOTO_NEXT_STAGE);
    show.Wait(0.3f);
}
SHOWCASE("battle-around", "creatures with permanent effects") {
    const Ref<Object> stage = SampleStage();
    float x = -1.95f;
    for (const char* model :
         {"VNP_Monster_1073_00", "VNP_Monster_1113_00", "VNP_Monster_1123_00", "VNP_Monster_1131_00"}) {
        XwAvatarMgr::CreateAvatarWithEffects(model, Place(stage, x, -1))->SetAngles(XwMainCameraController::TO_CAMERA);
        x += 1.3f;
    }
    show.Wait(2);
}
SHOWCASE("battle-paused", "a paused battle") {
    SampleBattle battle;
    show.TapAt("Controls/Pause");
}
