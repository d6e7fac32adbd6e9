#pragma once
#include "controls/control.h"
#include "kit/text_box.h"

// Credits pictured as coins. Amounts are in hundredths.

std::string coinAmount(std::int64_t amount); // "$1,234", "$12K"

// One large coin with an amount on it. Its height leaves out the shadow below.
class AmountCoin final : public Control {
public:
    // The coin shrinks to fit into `most`. A side of 0 sets no limit.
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

// Large coins on top of each other, with a text on the uppermost.
std::unique_ptr<Node> coinStack(Resources& resources, int count, std::string text);

// Makes untidy stacks of mixed coins, chosen and shifted at random. The numbers say how many coins each stack has; `behind`
// is the stack between the others, farther from the viewer.
std::unique_ptr<Node> coinHeap(Resources& resources, int left, int right, int behind = 0);
