#pragma once
#include "kit/band_popup.h"

// How to log in: through the social network, with an account of Nolvar, the maker of the game, or as a guest.
class AccountChoice final : public BandPopup {
public:
    static constexpr EventType<std::string_view> CHOSEN{"accountChosen"}; // one of AuthenticationType
    static constexpr EventType<> SIGN_UP{"createNolvar"};

    // First: nobody has played in this run yet, and the popup has no closing button. LoggedOut: somebody has just left, and the
    // closing button only tells him that he must choose.
    enum class Reason { First, LoggedOut };
    AccountChoice(Resources& resources, Reason reason, bool hasSocialNetwork);

private:
    void build() override;
    void close() override;
    void addSignUpLink(const Node& tile);

    bool m_hasSocialNetwork;
};
