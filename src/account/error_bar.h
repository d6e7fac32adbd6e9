#pragma once
#include "kit/text_box.h"

// Tells in a form what went wrong. Without a text it cannot be seen, but keeps its place.
class ErrorBar final : public Node {
public:
    explicit ErrorBar(Resources& resources)
        : m_resources(resources)
    {
    }
    void show(const std::string& text); // stays until the next call
    void hint(const std::string& text); // stands in place of the shown text, which comes back with an empty hint
    void hideWhileShown(Node& text) { m_hidden = &text; } // the text stands where the error is shown

private:
    void build() override;

    Resources& m_resources;
    TextBox* m_text = nullptr;
    Node* m_hidden = nullptr;
    std::string m_shown;
};
