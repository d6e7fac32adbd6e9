#pragma once
#include "controls/text_input.h"
#include "display/texture.h"
#include "kit/question.h"

// Shows the picture that the player is about to share, and a field for his comment.
class PicturePopup final : public Question {
public:
    PicturePopup(Resources& resources, TexturePtr picture, std::function<void(const std::string& comment)> share,
        std::function<void()> cancel);

private:
    void build() override;

    TexturePtr m_picture;
    TextInput* m_comment = nullptr;
};
