// The body of a request: a record, a number or a flag. Most requests that only ask for data send the number 0.
#pragma once
#include <concepts>
#include <string>

#include "rec.h"

struct RequestBody {
    template <rec::Record T>
    RequestBody(const T& record) : bytes(rec::Encode(record)) {}
    template <std::same_as<int> T>
    RequestBody(T value) : bytes(rec::EncodeValue(value)) {}
    template <std::same_as<bool> T>
    RequestBody(T value) : bytes(rec::EncodeValue(value)) {}
    std::string bytes;
};
