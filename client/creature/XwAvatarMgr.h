// Creatures and people as flat figures: in windows, on the map, in battles.
//
//     const Ref<Object> figure = XwAvatarMgr::CreateUiAvatar(card->cardId, m_stand);     // breathes
//     Play(figure, "speact");                                                            // KitClips.h
//
// A model name may end in "_front" or "_back"; without either it is seen from the front. All give none when there is
// no such picture or species. An avatar's own scale is one unit of the world, or of a window, for its height.
#pragma once
#include <string>

#include "Image.h"
#include "Object.h"

class KitTexture;

class XwAvatarMgr {
public:
    // ---- Creatures of the world and of battles; the first forms take a species, the last ones an owned creature
    static Ref<Object> CreateAvatar(int petId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(int64_t serId, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatar(const std::string& modelName, const Ref<Object>& parent = {});
    static Ref<Object> CreateAvatarWithEffects(int petId, const Ref<Object>& parent = {});  // and what surrounds it
    static Ref<Object> CreateAvatarWithEffects(const std::string& modelName, const Ref<Object>& parent = {});
    static Ref<Object> CreateOpenAniAvatar(const std::string& modelName, const Ref<Object>& parent = {});

    // ---- Of windows
    static Ref<Object> CreateUiAvatar(int petId, const Ref<Object>& parent = {});
    static Ref<Object> CreateUiAvatar(int64_t serId, const Ref<Object>& parent = {});
    static Ref<Object> CreateUiAvatar(const std::string& modelName, const Ref<Object>& parent = {});
    static Ref<Object> CreateUiAvatarWithAnimation(int petId, const Ref<Object>& parent = {});  // and hops now and then
    static Ref<Object> CreateUiAvatarWithAnimation(int64_t serId, const Ref<Object>& parent = {});
    static Ref<Object> CreateUiAvatarWithAnimation(const std::string& modelName, const Ref<Object>& parent = {});
    static Ref<Object> CreateBlackAvatar(int petId, const Ref<Object>& parent = {});  // its shadow alone

    // ---- People: VN2_Hero_Mai and others
    static Ref<Object> CreateAppearence(const std::string& modelName, const Ref<Object>& parent = {});
    static bool IsMainHero(const std::string& modelName);  // one of the seven that players choose from

    // ---- Pictures on widgets, which stay as they are when there is none
    static void CreateHeroUiAvatar(const std::string& modelName, const Ref<KitTexture>& texture);
    static void CreateHeroUiWithMount(const std::string& modelName, int mountId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(int petId, const Ref<KitTexture>& texture);
    static void CreateAvatarSlide(const std::string& modelName, const Ref<KitTexture>& texture);

    static std::string GetAvatarResName(const std::string& modelLowerName);  // the bundle that holds its pictures
};
