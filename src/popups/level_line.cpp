#include "popups/level_line.h"

std::unique_ptr<FitBox> levelLine(float width, std::unique_ptr<Node> before, std::unique_ptr<Node> level, float gap)
{
    before->validate();
    level->validate();
    level->setX(before->width() + gap);
    auto line = Node::make<FitBox>(width, std::ceil(std::max(before->y() + before->height(), level->y() + level->height())));
    auto& both = line->fit<Node>();
    both.add(std::move(before));
    both.add(std::move(level));
    return line;
}
