// Loads templates and pictures by name. Loading is synchronous. Functions log an error and return null if a template is
// missing.
#pragma once
#include <string>

#include "Image.h"
#include "Object.h"
#include "Template.h"

class KitQuad;
class KitTexture;

class ResourceMgr {
public:
    static Ref<Object> CreateUiPrefab(const std::string& uiName, const Ref<Object>& parent = {}) {
        return Make("Windows/" + uiName, parent);
    }
    static Ref<Object> CreateRes(const std::string& resPath, const Ref<Object>& parent, Vec3 localPos = {},
                                 Vec3 localScale = {1, 1, 1});
    static Ref<Object> LoadCommonEffect(const std::string& effectId) { return Make("Effects/Common/" + effectId); }

    // The picture or sprite sheet of a creature, person or mount. If it is missing: a placeholder for creatures,
    // otherwise null.
    static ImagePtr CreateCharacterAvatarTexture(const std::string& avatarName);
    // Shows a picture file such as "world_map.jpg"; the name after the first dot is ignored. If it is missing, the
    // widget becomes empty.
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitTexture>& widget,
                                      bool isMultyLang = false, bool isMakePerfect = false);
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitQuad>& quad, bool isMultyLang = false);

    static void FindOutSideTemplates();  // uses downloaded templates instead of the package's, if there are any
    static void DeleteOutSideBundle();   // deletes downloaded bundles and templates

    // Unused: never called, but part of the game's design.
    static Ref<Object> CreateEffectPrefab(const std::string& effectName);  // only uses the name's last part
};
