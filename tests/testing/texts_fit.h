#pragma once
#include "controls/control.h"
#include "display/fit_box.h"
#include "display/label.h"
#include "display/stage.h"
#include <doctest/doctest.h>
#include <filesystem>
#include <set>

// Checks that every visible label stays on the stage, and in the control or the box that holds it.
inline void checkTextsFit(const Node& node)
{
    if (!node.isVisible())
        return;
    if (const auto* label = dynamic_cast<const Label*>(&node); label && !label->text().empty()) {
        const auto* box = label->parent();
        while (box->parent() && !dynamic_cast<const Control*>(box) && !dynamic_cast<const FitBox*>(box))
            box = box->parent();
        const auto* stage = dynamic_cast<const Stage*>(box);
        const Size size
            = stage ? stage->stageSize() : Size{box->width() / std::abs(box->scaleX()), box->height() / std::abs(box->scaleY())};
        const auto letters = label->bounds(*box);
        CAPTURE(label->text());
        CAPTURE(letters.width);
        CAPTURE(size.width);
        CHECK(letters.x >= -1);
        CHECK(letters.right() <= size.width + 1);
        const bool hasSeveralLines = label->height() > 2 * label->format().size * label->scaleY();
        if (hasSeveralLines) { // a single line is as high in every language
            CHECK(letters.y >= -1);
            CHECK(letters.bottom() <= size.height + 1);
        }
        if (!stage && node.stage())
            CHECK(node.stage()->stageSize().width + 1 >= label->bounds(*node.stage()).right());
    }
    for (const auto& child : node.children())
        checkTextsFit(*child);
}

inline const std::set<std::string> LANGUAGES = [] {
    std::set<std::string> codes;
    for (const auto& file : std::filesystem::directory_iterator("texts"))
        if (file.path().extension() == ".json")
            codes.insert(file.path().stem());
    return codes;
}();
