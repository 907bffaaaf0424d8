// Loads by name what features show. Downloaded files come before those of the package, and all is done within the call.
// Templates of other folders are made by Make() and Copy().
#pragma once
#include <string>

#include "Image.h"
#include "Object.h"

class KitQuad;
class KitTexture;

class ResourceMgr {
public:
    // None, with a line in the log, when there is no such template.
    static Ref<Object> CreateUiPrefab(const std::string& uiName, const Ref<Object>& parent = {});  // Windows/uiName
    static Ref<Object> CreateEffectPrefab(
        const std::string& effectName);  // by the last part of its name, from Effects/
    static Ref<Object> CreateRes(const std::string& resPath, const Ref<Object>& parent, Vec3 localPos = {},
                                 Vec3 localScale = {1, 1, 1});
    static Ref<Object> LoadCommonEffect(const std::string& effectId);  // Effects/Common/effectId

    // The sheet or picture of a creature, person or mount; a missing one is the stranger that stands for all, or none.
    static ImagePtr CreateCharacterAvatarTexture(const std::string& avatarName);
    // A picture file, "world_map.jpg": everything from the first dot on counts for nothing. Missing ones leave it
    // empty.
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitTexture>& widget,
                                      bool isMultyLang = false, bool isMakePerfect = false);
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitQuad>& quad, bool isMultyLang = false);

    static void DeleteOutSideBundle();  // all that has been downloaded, but for pictures of their own
};
