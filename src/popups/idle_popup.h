#pragma once
#include "kit/notice.h"
#include <functional>

// The player has done nothing for so long that the server has ended the connection. OK connects him again. The popup stays
// until its owner removes it.
class IdlePopup final : public Notice {
public:
    IdlePopup(Resources& resources, std::function<void()> reconnect);

private:
    void close() override;

    std::function<void()> m_reconnect;
};
