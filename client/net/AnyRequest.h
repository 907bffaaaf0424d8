// A request of any type: its message id and its encoded record. Functions that take one are called with the record.
#pragma once
#include "rec.h"

struct AnyRequest {
    template <rec::Message T>
    AnyRequest(const T& record) : msgId(T::MESSAGE), body(rec::Encode(record)) {}
    int msgId;
    std::string body;
};
