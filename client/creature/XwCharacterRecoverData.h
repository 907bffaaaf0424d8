// How often creatures were healed and gold was bought today.
#pragma once

class XwCharacterRecoverData {
public:
    static void SetUseReciverTimes(const CardDataSC& data);
};
