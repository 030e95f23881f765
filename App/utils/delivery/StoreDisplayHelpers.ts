import { I18n } from '@/i18n';
import type { Store } from '@/services/delivery/records';
import AppStore from '@/store/AppStore';

type Hours = Store['openingHours'];

/** What the shop tells of a store, as it is read. */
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

  /** The hours of both languages come in one text: "en: 8:00 - 22:00^zt: ...^". */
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

  /** Without the part of a unit: "1,234.5 km" as "1234 km". */
  getRoundUpDistance: (distance: string) => {
    const unit = I18n.t('storeLocator.distanceUnits');
    return `${parseInt(distance.replaceAll(',', '').replace(` ${unit}`, ''), 10)} ${unit}`;
  },

  getCCSOpenHourDisplay: (hours: Hours) => hours?.weekDayOpeningList?.[0]?.note?.replace('^X^', '') ?? '',
};
