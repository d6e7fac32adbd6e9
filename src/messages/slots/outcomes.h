#pragma once
#include "wire/message.h"

// Each way to win at a spin has an outcome of its own. Reels and rows count from 0; `ofAKindCount` is a number of equal
// symbols. What the other fields mean is known to the slot machines, which this client does not have.

struct PickBonusOutcome {
    std::vector<int> optionsList, pickedList;
    template <class M = PickBonusOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integers>("F", &M::optionsList), required<Integers>("G", &M::pickedList)};
    }
};
struct ScatterRecordOutcome {
    int ofAKindCount = 0, winningType = 0;
    Jagged2D pairs;
    template <class M = ScatterRecordOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integers>("H", &M::pairs),
            required<Integer>("E", &M::winningType)};
    }
};
struct PaylineOutcome {
    int ofAKindCount = 0, paylineIndex = 0, winningType = 0;
    bool isRightToLeft = false;
    template <class M = PaylineOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integer>("D", &M::paylineIndex),
            required<Integer>("E", &M::winningType), required<bool>("I", &M::isRightToLeft)};
    }
};
struct WaysOutcome {
    int ofAKindCount = 0, reelCount = 0, numberOfWays = 0, winningType = 0;
    bool isRightToLeft = false;
    template <class M = WaysOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integer>("K", &M::reelCount),
            required<Integer>("L", &M::numberOfWays), required<Integer>("E", &M::winningType),
            required<bool>("I", &M::isRightToLeft)};
    }
};
struct BonusMajorOutcome {
    int bonusMajor = 0;
    template <class M = BonusMajorOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("M", &M::bonusMajor)};
    }
};
struct MysteryBucksOutcome {
    int reel = 0, row = 0;
    template <class M = MysteryBucksOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("N", &M::reel), required<Integer>("O", &M::row)};
    }
};
struct GroupPaysOutcome {
    int ofAKind = 0, winningType = 0;
    Jagged2D pairs;
    template <class M = GroupPaysOutcome> static constexpr auto fields()
    {
        return std::tuple{
            required<Integer>("C", &M::ofAKind), required<Integer>("E", &M::winningType), required<Integers>("H", &M::pairs)};
    }
};
struct ScatterBucksOutcome {
    int reel = 0, row = 0;
    template <class M = ScatterBucksOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("N", &M::reel), required<Integer>("O", &M::row)};
    }
};
struct CaptureOutcome {
    int winningType = 0;
    std::int64_t newMeterValue = 0;
    template <class M = CaptureOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("E", &M::winningType), required<Long>("P", &M::newMeterValue)};
    }
};
struct RandomMultiplierOutcome {
    int multiplier = 0, affectedType = 0;
    template <class M = RandomMultiplierOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("Q", &M::multiplier), required<Integer>("R", &M::affectedType)};
    }
};
struct EmptyOutcome {
    static constexpr auto fields() { return std::tuple{}; }
};
struct ScatterBucksDisplayOutcome {
    std::optional<std::vector<int>> affectedReels, affectedStops;
    std::int64_t displayValue = 0;
    int symbol = 0;
    template <class M = ScatterBucksDisplayOutcome> static constexpr auto fields()
    {
        return std::tuple{optional<Integers>("S", &M::affectedReels), optional<Integers>("T", &M::affectedStops),
            required<Long>("U", &M::displayValue), required<Integer>("V", &M::symbol)};
    }
};
struct OffsetPaylineOutcome {
    int ofAKindCount = 0, paylineIndex = 0, winningType = 0, startingReel = 0;
    bool isRightToLeft = false;
    template <class M = OffsetPaylineOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integer>("D", &M::paylineIndex),
            required<Integer>("E", &M::winningType), required<Integer>("W", &M::startingReel),
            required<bool>("I", &M::isRightToLeft)};
    }
};
struct BlockBucksOutcome {
    int ofAKindCount = 0, winningType = 0;
    Jagged2D blocks;
    template <class M = BlockBucksOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integer>("E", &M::winningType),
            required<Integers>("X", &M::blocks)};
    }
};
struct LineScatterOutcome {
    int ofAKindCount = 0, winningType = 0, paylineIndex = 0;
    Jagged2D reels;
    template <class M = LineScatterOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("C", &M::ofAKindCount), required<Integer>("E", &M::winningType),
            required<Integer>("D", &M::paylineIndex), required<Integers>("N", &M::reels)};
    }
};

struct SlotOutcome {
    // The types count from 0 in this order, without NoFields. An outcome of a type that this client does not know still
    // has its credits and spins.
    using Details = std::variant<NoFields, PickBonusOutcome, ScatterRecordOutcome, PaylineOutcome, WaysOutcome, BonusMajorOutcome,
        MysteryBucksOutcome, GroupPaysOutcome, ScatterBucksOutcome, CaptureOutcome, RandomMultiplierOutcome, EmptyOutcome,
        ScatterBucksDisplayOutcome, OffsetPaylineOutcome, BlockBucksOutcome, LineScatterOutcome>;

    int type = -1;
    std::int64_t creditsValue = 0;
    int spinsValue = 0;
    Details details;
    std::size_t detailsIndex() const { return std::size_t(type) + 1; }
    template <class M = SlotOutcome> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("J", &M::type), required<Long>("A", &M::creditsValue),
            required<Integer>("B", &M::spinsValue), chosenFields(&M::details, &M::detailsIndex)};
    }
};
