#pragma once
#include "controls/control.h"
#include "core/resources.h"
#include <string>

// Shows a person's picture from the social network, cut to a square. Until that picture has loaded, and for people who have
// none, a picture from the game's art stands in its place.
class Portrait final : public Control {
public:
    // `account` is the person's id in the social network; empty: he has none there.
    Portrait(Resources& resources, float side, std::string_view standIn, std::string account);

private:
    void build() override;
    void show(std::string_view art);

    Resources& m_resources;
    std::string m_standIn, m_account;
};
