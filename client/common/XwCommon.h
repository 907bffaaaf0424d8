// Helpers for all windows: rewards, portraits, stars, prices, questions, buttons.
//
//     XwCommon::ShowRewards(m_rewards, mail.award_list);
//     XwCommon::ShowPortrait(m_portrait, mail.playerInfo);
//     XwCommon::ShowPrice(m_price, cost, XwPlayer::Instance->m_gold);
//     XwCommon::Ask(Text("GUILD_LEAVE"), Callback(this, &XwGuild::Leave));
//
// Widgets and objects may be null: then nothing happens.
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
    // ---- Rewards: slots with picture, quality and amount. They replace the content of the grid.
    static void ShowRewards(const Ref<KitGrid>& grid, const std::vector<ItemMsg>& items, float itemScale = 1,
                            bool isShowBottom = false);  // the bottom shows the item's name
    static void CreateRewardItem(int dropId, const Ref<KitGrid>& rewardGrid, float itemScale = 1,
                                 bool isShowBottom = false);  // does nothing if the drop is unknown
    // Creates a row of rewards below `parent`: centred on it if `type` is 0, otherwise starting at it.
    static Ref<Object> CreateAwardView(int dropId, int iconWidth, int type, const Ref<Object>& parent);
    static Ref<Object> CreateAwardIcon(const Ref<Object>& parent, int itemId, int itemCount);

    // ---- Pictures. The sprite keeps its size.
    static void ShowPortrait(const Ref<KitSprite>& sprite, const PlayerInfo& player);
    static void ShowFrame(const Ref<KitSprite>& sprite, int frame);  // the frame that the player has chosen, 1 to 4
    static void ShowPortrait(const Ref<KitSprite>& sprite, const std::string& iconUrl);  // no-op for "" and "0"
    static void ShowCreature(const Ref<KitSprite>& sprite, SpeciesId cardId);            // the portrait of the species
    static void ShowItem(const Ref<KitSprite>& sprite, int itemId);
    static void ShowQuality(const Ref<KitSprite>& frame, int quality);  // XwItem::Quality
    static void ShowElement(const Ref<KitSprite>& badge, int element);
    static void SetStarIcons(int starLv, const Ref<Object>& parent, bool awakeAgain);  // adds "Star0", "Star1"...

    // ---- Prices and questions
    static void ShowPrice(const Ref<KitLabel>& label, int64_t price, int64_t owned);  // red if the player owns less
    static void Ask(const std::string& question, Callback<> yes);  // `yes` is called only if the player agrees
    // For questions about losing creatures for good: the Enter key doesn't answer them with yes.
    static void AskWithTouch(const std::string& question, Callback<> yes);

    // ---- Buttons
    enum BtnState { BTN_STATE_CONFIRM, BTN_STATE_CANCEL, BTN_STATE_GRAY };
    // Changes only the look; KitButton::SetUIButtonUsable enables and disables touches. `isActiveRedPoint` shows the
    // child "RedPoint".
    static void SetButtonState(const Ref<KitSprite>& btn, BtnState btnState, const std::string& btnContent,
                               bool isActiveRedPoint = false);
    static void SetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "") {
        SetGray(object, exclude, true);  // all sprites below `object`, except those named `exclude`
    }

    // ---- Objects, and the log
    static int DestroyAllChildren(const Ref<Object>& object);  // returns their number
    // Changes layer and tag of the whole subtree, including hidden objects, except those named `exception`. SetLayer()
    // doesn't change tags.
    static void ChangedAllChildrenLayer(const Ref<Object>& root, int layer, const std::string& tag,
                                        const std::string& exception = "");
    static void F_SetCameraDepthToMax(const Ref<Object>& window);  // above all windows, below messages and questions
    // Closes the window at the end of a battle, also of one that is aborted. Otherwise it would stay on the map.
    static void CloseAfterFight(Component& window);
    // Enables or disables touches for everything below `object`.
    static void F_SetColliderState(const Ref<Object>& object, bool enable);
    static void DebugForEditor(const std::string& info);

    // Unused: never called, but part of the game's design.
    static void ResetAllSpriteGray(const Ref<Object>& object, const std::string& exclude = "") {
        SetGray(object, exclude, false);
    }
    template <class T>
    static Refs<T> GetChildAllCompement(const Ref<Object>& parent) {
        return parent ? parent->GetOfChildren<T>(true) : Refs<T>();
    }

private:
    static void SetGray(const Ref<Object>& object, const std::string& exclude, bool gray);
};
