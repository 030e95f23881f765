import { I18n } from '@/i18n';
import type { Store } from '@/services/delivery/records';
import AppStore from '@/store/AppStore';

type Hours = Store['openingHours'];

/** Formats the details of a store. */
export const StoreDisplayHelpers = {
  getStoreFormattedAddress: (address?: Store['address']) =>
    [
      address?.displayAddress1,
      address?.displayAddress2,
      address?.displayAddress3,
      address?.displayAddress4,
      address?.displayPostalCode,
    ]
      .filter(Boolean)
      .join(', '),

  /** One text has the hours in both languages: "en: 8:00 - 22:00^zt: ...^". */
  getOpenHourDisplay: (hours: Hours) => {
    const code = hours?.code;
    if (!code) return '';
    const language = AppStore.getState().base.session?.lang?.toLowerCase() ?? 'en';
    const start = code.indexOf(language) + 3;
    const end = code.indexOf('^', start);
    return code
      .slice(start, end < 0 ? undefined : end)
      .replaceAll('<br>', '\n')
      .trim();
  },

  /** Drops the decimals: "1,234.5 km" becomes "1234 km". */
  getRoundUpDistance: (distance: string) => {
    const unit = I18n.t('storeLocator.distanceUnits');
    return `${parseInt(distance.replaceAll(',', '').replace(` ${unit}`, ''), 10)} ${unit}`;
  },

  getCCSOpenHourDisplay: (hours: Hours) => hours?.weekDayOpeningList?.[0]?.note?.replace('^X^', '') ?? '',
};
