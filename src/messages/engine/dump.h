#pragma once
#include "wire/record.h"

// A message's record as every log shows it: with the names of its keys, and with nothing in it that tells who somebody is or
// could let anybody into an account or a game session. So texts are masked, except those under keys that are known to be
// harmless, and so are the numbers of people.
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
