import { I18n } from '@/i18n';

type Code = string | number | undefined;

/** The codes for home delivery and for click and collect. */
export const BuyWay = {
  HD: 1,
  CC: 2,
  checkHD: (code: Code) => Number(code) === 1,
  checkCC: (code: Code) => Number(code) === 2,
  getBuyWayName(code: Code) {
    if (BuyWay.checkHD(code)) return I18n.t('hd');
    return BuyWay.checkCC(code) ? I18n.t('cc') : '-';
  },
} as const;
