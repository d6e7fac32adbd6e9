#pragma once
#include "wire/record.h"

// For those who walk a record; all others know its values by their keys.
struct Record::Entry {
    std::string key;
    Value value;
    friend bool operator==(const Entry&, const Entry&) = default;
};
