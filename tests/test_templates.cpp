#include "KitAtlas.h"
#include "KitSprite.h"
#include "Template.h"
#include "Test.h"

TEST("Every template is sound: tags, attributes, references, handlers, sprites") {
    // Handlers may stand above the template that names them, so any component class will do.
    const auto isHandler = [](const std::string& name) {
        for (const Type* type : Type::All())
            if (type->FindMethod(name)) return true;
        return false;
    };
    for (const std::string& path : Templates::All()) {
        if (path.starts_with("common/")) continue;  // checked where they are used
        for (const std::string& problem : Templates::Check(path)) test::Fail(path.c_str(), 0, problem);
        Object* made = Templates::Find(path);
        if (!made) continue;
        for (const auto& c : made->GetAllBelow<Component>(true))
            for (const Member& m : c->GetType().members)
                if (const auto* named =
                        m.type == &ValueOps<MethodName>::type ? static_cast<MethodName*>(m.In(*c)) : nullptr;
                    named && !named->name.empty() && !isHandler(named->name))
                    test::Fail(path.c_str(), 0, c->GetObject().GetPath() + ": no class has a handler " + named->name);
        for (const auto& sprite : made->GetAllBelow<KitSprite>(true)) {
            KitAtlas* atlas = sprite->GetSpriteName().empty() ? nullptr : sprite->GetAtlas();
            if (atlas && !atlas->Has(sprite->GetSpriteName()))
                test::Fail(path.c_str(), 0,
                           sprite->GetObject().GetPath() + ": no sprite " + sprite->GetAtlasName() + "/" +
                               sprite->GetSpriteName());
        }
    }
}
