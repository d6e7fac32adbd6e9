#pragma once
#include "wire/record.h"

// Include this only to go through all entries of a record; find() gives single values by their keys.
struct Record::Entry {
    std::string key;
    Value value;
    friend bool operator==(const Entry&, const Entry&) = default;
};
