#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

// Choosing an account, the forms of Nolvar's accounts, guest warnings, failures
namespace LoginMessage {
inline constexpr std::string_view
    LOGIN_TITLE_FIRST = "Login.TitleUnlogged",
    LOGIN_TITLE = "Login.Title",
    LOGIN_LOGIN = "Login.LoginButtonTitle",
    LOGIN_FACEBOOK = "Labels.Facebook",
    LOGIN_NOLVAR = "Labels.Nolvar",
    LOGIN_NOLVAR_CREATE = "Login.CreateAccountMessage",
    LOGIN_GUEST = "Labels.Guest",
    LOGIN_CLOSE_TITLE = "ErrorMessages.ErrorTitle",
    LOGIN_CLOSE_TEXT = "ErrorMessages.LoginMessage",
    LOGIN_CLOSE_BUTTON = "Buttons.OK",
    NOLVAR_LOGIN_TITLE = "Login.LoginNolvarAccountHeader",
    NOLVAR_LOGIN_SUBTITLE = "Login.PleaseLogin",
    NOLVAR_LOGIN_EMAIL = "Labels.EmailAdress",
    NOLVAR_LOGIN_PASSWORD = "Labels.Password",
    NOLVAR_LOGIN_FORGOT = "Login.ForgotPassword",
    NOLVAR_LOGIN_BUTTON = "Buttons.Login",
    NOLVAR_CREATE_TITLE = "Login.CreateNolvarAccountHeader",
    NOLVAR_CREATE_SUBTITLE_LEFT = "Login.CurrentUserQuestion",
    NOLVAR_CREATE_SUBTITLE_RIGHT = "Login.CurrentUserAnswer",
    NOLVAR_CREATE_NAME_FIRST = "Labels.FirstName",
    NOLVAR_CREATE_NAME_LAST = "Labels.LastName",
    NOLVAR_CREATE_PASSWORD_CONFIRM = "Login.ConfirmPassword",
    NOLVAR_CREATE_PASSWORD_INFO = "Login.PasswordRestrictions",
    NOLVAR_CREATE_BUTTON = "Buttons.SignUp",
    GUEST_FIRSTTIME_TITLE = "Popups.GuestLoginHeader",
    GUEST_FIRSTTIME_TEXT = "Popups.GuestLoginMessage",
    GUEST_WARNING_TITLE = "Popups.GuestWarningHeader",
    GUEST_WARNING_TEXT1 = "Popups.GuestWarningMessage1",
    GUEST_WARNING_TEXT2 = "Popups.GuestWarningMessage2",
    GUEST_WARNING_BTN_NV = "Popups.GuestWarningCreateAccount",
    GUEST_WARNING_BTN_NO = "Popups.GuestWarningNoThanks",
    NOLVAR_CHANGEPW_SUBTITLE = "Login.ChangePassword.Title",
    NOLVAR_CHANGEPW_BUTTON = "Buttons.Submit",
    NOLVAR_CHANGEPW_PW_CURRENT = "Login.ChangePassword.Current",
    NOLVAR_CHANGEPW_PW_NEW = "Login.ChangePassword.New",
    NOLVAR_CHANGEPW_PW_NEW_CONFIRM = "Login.ChangePassword.Confirm",
    NOLVAR_CHANGEPW_SUCCESS = "Login.ChangePassword.Success",
    FAILURE_GENERIC_LOGIN = "ErrorMessages.AuthentificationFailureAllCaps",
    FAILURE_FACEBOOK = "ErrorMessages.FBLoginError", // no screen shows this text
    FAILURE_NOLVAR_LOGIN_USER = "ErrorMessages.WrongEmail", // nor this one
    FAILURE_NOLVAR_LOGIN_OTHER = "ErrorMessages.AuthenticationFailure",
    FAILURE_NOLVAR_CREATE = "ErrorMessages.AccountCreationFailure",
    FAILURE_NOLVAR_CHANGEPW = "ErrorMessages.PasswordChangeFailure",
    GUEST_NOT_KEPT = "Login.Own.GuestNotKept",
    NO_ANSWER = "Login.Own.NoAnswer",
    NEW_LOGIN = "Login.Own.NewLogin",
    KEEPS_GUEST = "Login.Own.KeepsGuest",
    MISSING = "Login.Own.Missing",
    PASSWORDS_DIFFER = "Login.Own.PasswordsDiffer";
}
