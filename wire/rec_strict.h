// Decodes records whose sender may have been modified to do harm. The server reads all requests this way.
#pragma once
#include "rec.h"

namespace rec {

// Drops fields that aren't in the schema, since the receiver may store parts of the record and send them to others.
// Rejects records whose lists have more than `maxRows` elements together, including lists in lists.
void DecodeStrictly(const Type& type, void* record, std::string_view bytes, size_t maxRows);
template <Record T>
T DecodeStrictly(std::string_view bytes, size_t maxRows) {
    T record;
    DecodeStrictly(T::TYPE, &record, bytes, maxRows);
    return record;
}

}  // namespace rec
