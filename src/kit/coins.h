#pragma once
#include "controls/control.h"
#include "kit/text_box.h"

// Credits pictured as coins. Amounts are in hundredths.

std::string coinAmount(std::int64_t amount); // "$1,234", "$12K"

// One large coin with an amount on it. Its height leaves out the shadow below.
class AmountCoin final : public Control {
public:
    // Shrunk to fit into `most`, of which 0 sets no limit.
    AmountCoin(Resources& resources, Size most = {})
        : m_resources(resources)
        , m_most(most)
    {
    }
    void setAmount(std::int64_t amount);

private:
    void build() override;

    Resources& m_resources;
    Size m_most;
    TextBox* m_amount = nullptr;
};

// Large coins on top of each other, perhaps with a text on the uppermost.
std::unique_ptr<Node> coinStack(Resources& resources, int count, std::string text = {});

// Stacks of mixed coins side by side, the third one behind them; a little untidy, and never twice the same.
std::unique_ptr<Node> coinHeap(Resources& resources, int left, int right, int behind = 0);
