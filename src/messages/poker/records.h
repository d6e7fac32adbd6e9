#pragma once
#include "messages/casino/records.h"

// Cards: rank is id mod 13 (two to ace), suit is id div 13 (clubs, diamonds, hearts, spades); 65 is the joker.
// A hand type is the id of a row of the paytable, -1 when the hand makes none.

struct SampleHandCard {
    int id = -1;
    bool enabled = true; // shown in the paytable
    template <class M = SampleHandCard> static constexpr auto fields()
    {
        return std::tuple{required<Short>("h", &M::id), optional<bool>("b", &M::enabled)};
    }
};

// One row of a game's paytable.
struct VPPayline {
    std::string name;
    int id = 0;
    int multiplier = 0; // the win is the bet times this number
    int maxBet = -1; // the multiplier for a bonus bet (see VPInitResponse); -1 if it is no higher
    std::vector<SampleHandCard> sampleHand;
    template <class M = VPPayline> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("E", &M::multiplier), required<Byte>("h", &M::id),
            required<std::string>("i", &M::name), optional<Integer>("z", &M::maxBet), required<Records>("o", &M::sampleHand)};
    }
};

// A hand as the server keeps it. The fields that are there tell its stage: `doubleUpHand` means a double-up, which is decided
// if `doubleUpSelectionId` is there, too. Without a double-up, `creditsWon` means that the cards are drawn. Otherwise the hand
// is dealt and waits for the draw.
struct VPGameState {
    int gameId = -1;
    std::vector<int> hand;
    int handType = -1;
    std::int64_t bet = 0;
    bool complete = false;
    std::int64_t creditsWon = -1; // what can be collected now
    std::vector<int> doubleUpHand; // the dealer's card, then the four others once they are shown
    int doubleUpSelectionId = -1; // the position picked, 1 to 4
    std::vector<int> wins; // the cards that make the winning hand
    std::optional<bool> lastRoundWasPush; // only after a decided double-up
    std::optional<VPDealContext> casinoContext;
    template <class M = VPGameState> static constexpr auto fields()
    {
        return std::tuple{required<Shorts>("o", &M::hand), required<Short>("D", &M::gameId), optional<Byte>("p", &M::handType),
            required<Long>("T", &M::bet), alwaysWritten<bool>("r", &M::complete), optional<Long>("Z", &M::creditsWon),
            optional<Shorts>("x", &M::doubleUpHand), optional<Byte>("h", &M::doubleUpSelectionId),
            optional<Shorts>("1", &M::wins), optional<bool>("AO", &M::lastRoundWasPush),
            alsoReadFrom<Record>("d", &M::casinoContext), optional<Record>("B", &M::casinoContext)};
    }
};
