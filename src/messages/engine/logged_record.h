#pragma once
#include "wire/record.h"

// Writes a message's record for the log, with the names of its keys. Nothing in this text tells who somebody is or lets
// anybody into an account or a game session: it masks the ids of people, and all texts except those under keys that are known
// to be harmless.
class LoggedRecord {
public:
    explicit LoggedRecord(const Record& envelope)
        : m_envelope(envelope)
    {
    }
    std::string text() const;

private:
    const Record& m_envelope;
};
