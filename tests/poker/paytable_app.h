#pragma once
#include "poker/game_background.h"
#include "poker/paytable/paytable.h"
#include "practice/rules/variant.h"
#include "testing/table_app.h"

inline Paylines paylinesOf(int game, std::int64_t bonusBet = -1)
{
    std::vector<VPPayline> rows;
    for (const auto& row : practice::findVariant(game)->paylines) {
        rows.push_back({std::string(row.name), row.id, row.multiplier, row.bonusMultiplier > 0 ? row.bonusMultiplier : -1, {}});
        for (const int card : row.sample)
            rows.back().sampleHand.push_back({card, true});
    }
    return Paylines(std::move(rows), bonusBet);
}

// A game's paytable on the felt, as a table of this form has it.
struct PaytableApp : TableApp {
    static constexpr int JACKS_OR_BETTER = 8;
    explicit PaytableApp(FormFactor form = FormFactor::Tablet, int theme = 0, int artScale = 1)
        : TableApp(form, artScale, theme)
    {
        model.player.setVpBetMultipliers({100, 200, 500, 1000, 5000});
        stage.add<GameBackground>(look, stage.stageSize());
        open(paylinesOf(JACKS_OR_BETTER));
    }
    void open(Paylines lines, std::int64_t bet = 100)
    {
        if (table)
            table->remove();
        frames(1);
        paylines = std::move(lines);
        if (look.resources.app.form == FormFactor::Phone) {
            table = &stage.add<PaytableScreen>(look, paylines, bet, 58.f);
        } else {
            table = &stage.add<InlinePaytable>(look, paylines, bet);
            table->setY(100);
        }
        frames(1);
    }

    Paylines paylines;
    Paytable* table = nullptr;
};
