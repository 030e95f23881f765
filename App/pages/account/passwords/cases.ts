// The reasons for opening `ForgetPasswordStepFormPage`.

/** The code goes to the member's e-mail address. */
export const CASE_ONE_EMAIL = 0;
/** The form asks for no code. */
export const CASE_TWO_INFO = 1;
/** The member has proved who they are, and chooses the new password. */
export const CASE_THREE_RESET_PASSWORD = 2;
/** A deep link from the shop serves as proof. */
export const CASE_FOUR_RESET_PASSWORD_DEEP_LINK = 3;
/** The code goes to the member's mobile number. */
export const CASE_FOUR_RESET_PASSWORD_BY_PHONE_NUMBER = 4;
