/*
 * Supplies the pictures of form fields and their messages to `Images`, often under keys that
 * differ from the file names.
 */
import boxTicked from './boxTicked.svg';
import boxUnticked from './boxUnticked.svg';
import cancelErrorIcon from './cancelErrorIcon.svg';
import cancelIcon from './cancelIcon.svg';
import deliveryUpdate from './deliveryUpdate.svg';
import hiddenPassword from './hiddenPassword.svg';
import information from './information.svg';
import messageSent from './messageSent.svg';
import otpVerified from './otpVerified.svg';
import passwordIcon from './passwordIcon.svg';
import ruleMet from './ruleMet.svg';
import ruleUnmet from './ruleUnmet.svg';
import textClear from './text_clear.svg';

/**
 * One drawing may serve several keys: the ticked box has two, the unticked box has two, and
 * `warnIcon` is the same file as `deliveryUpdate`. Redrawing it changes them all.
 */
export const formsImages = {
  hiddenPassword,
  passwordIcon,
  cancelErrorIcon,
  cancelIcon,
  text_clear: textClear,
  iconBoxTick: boxTicked,
  icon_check_clicked: boxTicked,
  buttonOutlineUntick: boxUnticked,
  icon_check_normal: boxUnticked,
  icon_sign_in_password_fill: ruleMet,
  buttonRadioButtonOff: ruleUnmet,
  otp_verified: otpVerified,
  information,
  thankYouReviewIcon: messageSent,
  deliveryUpdate,
  warnIcon: deliveryUpdate,
};
