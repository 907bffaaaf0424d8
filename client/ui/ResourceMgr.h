// Loads by name what features show. Everything is there on the next line, so nothing calls back; a missing template
// gives none and a line in the log.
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
    static Ref<Object> CreateEffectPrefab(const std::string& effectName);  // Effects/ and the last part of the name
    static Ref<Object> LoadCommonEffect(const std::string& effectId) { return Make("Effects/Common/" + effectId); }

    // The sheet or picture of a creature, person or mount; a missing one is the stranger that stands for all of them.
    static ImagePtr CreateCharacterAvatarTexture(const std::string& avatarName);
    // A picture file, "world_map.jpg": what follows the first dot counts for nothing. A missing one leaves it empty.
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitTexture>& widget,
                                      bool isMultyLang = false, bool isMakePerfect = false);
    static void CreateTextureFormFile(const std::string& fileName, const Ref<KitQuad>& quad, bool isMultyLang = false);

    static void FindOutSideTemplates();  // downloaded ones take the place of the package's
    static void DeleteOutSideBundle();   // the downloaded bundles and templates
};
