import startUpBg from '../guide/startUpBg.svg';
import arrowRightWhite from './arrowRightWhite.svg';
import cashleafApp from './cashleafApp.svg';
import iconBlackArrowLeft from './icon_black_arrow_left.svg';
import iconCashleafGreen from './icon_cashleaf_green.svg';
import iconRefresh from './icon_refresh.svg';
import iconTime from './icon_time.svg';
import loginFid from './loginFid.svg';
import loginTid from './loginTid.svg';
import settingBtn from './settingBtn.svg';
import signUpMemberIcon from './signUpMemberIcon.svg';

export const accountImages = {
  arrowRightWhite,
  cashleafApp,
  icon_black_arrow_left: iconBlackArrowLeft,
  icon_cashleaf_green: iconCashleafGreen,
  icon_refresh: iconRefresh,
  icon_time: iconTime,
  loginBg: startUpBg,
  loginFid,
  loginTid,
  settingBtn,
  signUpMemberIcon,
  thankYouBg: startUpBg,
};
