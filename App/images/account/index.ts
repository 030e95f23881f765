/*
 * Maps the keys by which the app asks for account pictures to SVG files. The object is spread
 * first into `Images`, so a folder that comes later there wins if it uses the same key. Three
 * files belong to other folders: the grey bin to the cart, the start-up background to the guide
 * and the list to the shell. Changing one of them changes the picture there as well.
 */
import trashBinIcon from '../cart/garbageGray.svg';
import startUpBg from '../guide/startUpBg.svg';
import list from '../shell/list.svg';
import addressBook from './addressBook.svg';
import arrowRightWhite from './arrowRightWhite.svg';
import barCode from './barCode.svg';
import bell from './bell.svg';
import buyAgain from './buyAgain.svg';
import cardEmpty from './cardEmpty.svg';
import cardExample from './cardExample.svg';
import cashleafApp from './cashleafApp.svg';
import cashleafDiamondCardLayout from './cashleafDiamondCardLayout.svg';
import cashleafPoints from './cashleafPoints.svg';
import chat from './chat.svg';
import copyIconBtn from './copy.svg';
import feedbackThanks from './feedbackThanks.svg';
import forgotPassword from './forgotPassword.svg';
import globe from './globe.svg';
import iconBlackArrowLeft from './icon_black_arrow_left.svg';
import iconCashleafGreen from './icon_cashleaf_green.svg';
import iconRefresh from './icon_refresh.svg';
import iconTime from './icon_time.svg';
import linkCard from './linkCard.svg';
import linkCardError from './linkCardError.svg';
import loginFid from './loginFid.svg';
import loginTid from './loginTid.svg';
import noTransaction from './noTransaction.svg';
import orderHistory from './orders.svg';
import pointBalance from './points.svg';
import pointsCard from './pointsCard.svg';
import pointsCardDiamond from './pointsCardDiamond.svg';
import pointsCardVip from './pointsCardVip.svg';
import profile from './profile.svg';
import qrCode from './qrCode.svg';
import rating from './rating.svg';
import myCard from './savedCard.svg';
import settingBtn from './settingBtn.svg';
import settings from './settings.svg';
import signUpMemberIcon from './signUpMemberIcon.svg';
import eCoupon from './ticket.svg';
import virtualCardFace from './virtualCardFace.svg';

/**
 * Many keys differ from the file names: `orderHistory` is orders.svg, `myCard` is savedCard.svg,
 * `eCoupon` is ticket.svg and `pointBalance` is points.svg. Some files serve two keys, so a new
 * drawing changes both: `loginBg` and `thankYouBg`, `cfCoin` and `upgraderPtIcon`,
 * `signUpMemberIcon` and `upgradeConnectIcon`. To change just one, import another file and point
 * that key at it.
 */
export const accountImages = {
  addressBook,
  arrowRightWhite,
  barCodeIcon: barCode,
  cardExample,
  cashleafApp,
  cashleafCard: pointsCard,
  cashleafDiamondCard: pointsCardDiamond,
  cashleafDiamondCardLayout,
  cashleafVIPCard: pointsCardVip,
  cfCoin: cashleafPoints,
  copyIconBtn,
  forgotPassword,
  headerEmptyNotiIcon: bell,
  headerSettingIcon: settings,
  icon_black_arrow_left: iconBlackArrowLeft,
  icon_cashleaf_green: iconCashleafGreen,
  icon_refresh: iconRefresh,
  icon_time: iconTime,
  languageBtn: globe,
  linkCard,
  linkCardError,
  loginBg: startUpBg,
  loginFid,
  loginTid,
  myProfile: profile,
  omniChat: chat,
  myCard,
  pointBalance,
  orderHistory,
  buyAgain,
  eCoupon,
  rating,
  qrCode2: qrCode,
  settingBtn,
  signUpMemberIcon,
  thankYouBg: startUpBg,
  thankYouMemberIcon: feedbackThanks,
  cardEmpty,
  noTransaction,
  trashBinIcon,
  upgradeConnectIcon: signUpMemberIcon,
  wishlistIcon: list,
  upgraderPtIcon: cashleafPoints,
  virtualCardFace,
};
