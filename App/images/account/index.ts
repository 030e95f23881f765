import bell from './bell.svg';
import chat from './chat.svg';
import forgotPassword from './forgotPassword.svg';
import globe from './globe.svg';
import iconRefresh from './icon_refresh.svg';
import iconTime from './icon_time.svg';
import linkCard from './linkCard.svg';
import pointsCard from './pointsCard.svg';
import pointsCardDiamond from './pointsCardDiamond.svg';
import pointsCardVip from './pointsCardVip.svg';
import profile from './profile.svg';
import qrCode from './qrCode.svg';
import settings from './settings.svg';

export const accountImages = {
  icon_refresh: iconRefresh,
  icon_time: iconTime,
  cashleafCard: pointsCard,
  cashleafDiamondCard: pointsCardDiamond,
  cashleafVIPCard: pointsCardVip,
  forgotPassword,
  headerEmptyNotiIcon: bell,
  headerSettingIcon: settings,
  languageBtn: globe,
  linkCard,
  myProfile: profile,
  omniChat: chat,
  qrCode2: qrCode,
};
