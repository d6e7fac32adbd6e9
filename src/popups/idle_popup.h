#pragma once
#include "kit/notice.h"
#include <functional>

// The player has been away for so long that the server has let him go: OK connects him again. It stays until somebody removes it.
class IdlePopup final : public Notice {
public:
    IdlePopup(Resources& resources, std::function<void()> reconnect);

private:
    void close() override;

    std::function<void()> m_reconnect;
};
