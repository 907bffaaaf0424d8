#include "KitAtlas.h"
#include "KitSprite.h"
#include "Template.h"
#include "Test.h"

TEST("All templates have valid tags, attributes, references, handlers and sprites") {
    for (const std::string& path : Templates::All()) {
        if (path.starts_with("common/")) continue;  // checked where they are used
        for (const std::string& problem : Templates::Check(path)) test::Fail(path.c_str(), 0, problem);
        Object* made = Templates::Find(path);
        if (!made) continue;
        for (const auto& sprite : made->GetAllBelow<KitSprite>(true)) {
            KitAtlas* atlas = sprite->GetSpriteName().empty() ? nullptr : sprite->GetAtlas();
            if (atlas && !atlas->Has(sprite->GetSpriteName()))
                test::Fail(path.c_str(), 0,
                           sprite->GetObject().GetPath() + ": no sprite " + sprite->GetAtlasName() + "/" +
                               sprite->GetSpriteName());
        }
    }
}
