#include "ProtocolId.h"
#include "Test.h"

struct Sample {
    XW_ENUM(Kind, LEFT = -2, NEXT, ZERO, FAR = 70, FARTHER, AGAIN = 70, LAST = 400100464);
};

TEST("EnumName returns the name of an enum value, or an empty string for unknown values") {
    const std::pair<int, const char*> cases[] = {{-2, "LEFT"}, {-1, "NEXT"},    {0, "ZERO"},         {1, ""},
                                                 {70, "FAR"},  {71, "FARTHER"}, {400100464, "LAST"}, {400100465, ""}};
    for (const auto& [value, name] : cases) CHECK_EQ(std::string(EnumName(Sample::Kind(value))), name, value);
    CHECK_EQ(std::string(ProtocolName(3000100)), "E_COMBATPLATFORM_GET_CHAT_3000030");
}
