// What windows do again and again: rewards, portraits, stars, prices, questions, buttons.
//
//     XwCommon::ShowRewards(m_rewards, mail.award_list);
//     XwCommon::ShowPortrait(m_portrait, mail.playerInfo);
//     XwCommon::ShowPrice(m_price, cost, XwPlayer::Instance->m_gold);
//     XwCommon::Ask(Text("GUILD_LEAVE"), Callback(this, &XwGuild::Leave));
//
// Where a widget or an object is none, nothing happens.
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "Object.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwCommon {
public:
    // ---- Rewards: slots with picture, quality and amount. They replace what the grid holds, and it is laid out.
    static void ShowRewards(const Ref<KitGrid>& grid, const std::vector<ItemMsg>& items, float itemScale = 1,
                            bool isShowBottom = false);  // the bottom has the name
    static void CreateRewardItem(int dropId, const Ref<KitGrid>& rewardGrid, float itemScale = 1,
                                 bool isShowBottom = false);  // an unknown drop changes nothing
    // A row of its own below an object: type 0 is centred on it, any other begins there.
    static Ref<Object> CreateAwardView(int dropId, int iconWidth, int type, const Ref<Object>& parent);
    static Ref<Object> CreateAwardIcon(const Ref<Object>& parent, int itemId, int itemCount);

    // ---- Pictures. A sprite keeps its size.
    static void ShowPortrait(const Ref<KitSprite>& sprite, const PlayerInfo& player);
    static void ShowFrame(const Ref<KitSprite>& sprite, int frame);  // one of four, that a player has chosen
    static void ShowPortrait(const Ref<KitSprite>& sprite, const std::string& iconUrl);  // "" and "0" change nothing
    static void ShowCreature(const Ref<KitSprite>& sprite, int cardId);                  // the species' portrait
    static void ShowItem(const Ref<KitSprite>& sprite, int itemId);
    static void ShowQuality(const Ref<KitSprite>& frame, int quality);  // of items, XwItem::Quality
    static void ShowElement(const Ref<KitSprite>& badge, int element);
    static void SetStarIcons(int starLv, const Ref<Object>& parent, bool awakeAgain);  // adds "Star0" and so on

    // ---- Prices and questions
    static void ShowPrice(const Ref<KitLabel>& label, int64_t price, int64_t owned);  // red when it is too much
    static void Ask(const std::string& question, Callback<> yes);                     // no means nothing
    // About creatures that won't come back: Enter doesn't say yes.
    static void AskForGood(const std::string& question, Callback<> yes);

    // ---- Buttons
    enum BtnState { BTN_STATE_CONFIRM, BTN_STATE_CANCEL, BTN_STATE_GRAY };
    // The look alone; KitButton::SetUIButtonUsable decides about touches. A child "RedPoint" is its red dot.
    static void SetButtonState(const Ref<KitSprite>& btn, BtnState btnState, const std::string& btnContent,
                               bool isActiveRedPoint = false);
    static void SetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "") {
        SetGray(object, exclude, true);  // all below it but those of that name
    }
    static void ResetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "") {
        SetGray(object, exclude, false);
    }

    // ---- Objects, and the log
    static int DestroyAllChildren(const Ref<Object>& object);  // how many there were
    template <class T>
    static Refs<T> GetChildAllCompement(const Ref<Object>& parent) {
        return parent ? parent->GetOfChildren<T>(true) : Refs<T>();
    }
    // The whole subtree, hidden ones too, but for objects of that name. SetLayer() leaves the tags.
    static void ChangedAllChildrenLayer(const Ref<Object>& root, int layer, const std::string& tag,
                                        const std::string& exception = "");
    static void F_SetCameraDepthToMax(const Ref<Object>& window);  // above all windows, below messages and questions
    static void F_SetColliderState(const Ref<Object>& object, bool enable);  // whether all below it can be touched
    static void DebugForEditor(const std::string& info);

private:
    static void SetGray(const Ref<Object>& object, const std::string& exclude, bool gray);
};
