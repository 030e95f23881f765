/**
 * Supplies labels and options for forms with personal details. A helper pairs each English label
 * with its Chinese one under the language codes, and the lists of months are all derived from one
 * array of such pairs. Everything is computed once when the module loads, including the years,
 * which end with the device's current year at that moment.
 */
const label = (english: string, chinese: string) => ({ 'en-US': english, 'zh-CN': chinese });

/**
 * The order fixes the month numbers: index 0 becomes month 1. MONTHS is one object with both
 * labels per number, whereas the MONTHSMAPKEY lists have an object per month, such as { 1: '一月' }.
 */
const monthNames = [
  label('January', '一月'),
  label('February', '二月'),
  label('March', '三月'),
  label('April', '四月'),
  label('May', '五月'),
  label('June', '六月'),
  label('July', '七月'),
  label('August', '八月'),
  label('September', '九月'),
  label('October', '十月'),
  label('November', '十一月'),
  label('December', '十二月'),
];
/**
 * Both ends are included, hence the + 1 in YEARS: in 2000 it would hold 2000 - 1949 + 1 = 52
 * entries.
 */
const FIRST_YEAR = 1949;

/** Labels and options for personal details. */
export const ProfileConstants = {
  DISPLAY_ATTRS: { HIDDEN: 0, DISPLAY_ONLY: 1, EDITABLE: 2 },
  MARITAL_STATUS: {
    SINGLE: label('Single', '單身'),
    MARRIED: label('Married', '已婚'),
    PARTNER: label('PARTNER', '同居'),
    SEPARATED: label('Separated', 'Separated'),
    DIVORCED: label('divorced', '離婚/分居/喪失配偶'),
    WIDOWED: label('Widowed', 'Widowed'),
  },
  NATIONALITY_TYPE: {
    CHINESE: label('Chinese', '中國'),
    BRITISH: label('British', '英國'),
    EUROPEAN: label('European', '歐美各地'),
    NORTH_AMERICA: label('North American', '北美'),
    SOUTH_AMERICA: label('South American', '南美'),
    JAPANESE: label('Japanese', '日本'),
    AUSTRALIA: label('Australia/New Zealand', '澳洲/新西蘭'),
    OTHERS: label('Others', '其他'),
  },
  NUMBER_OF_CHILDREN: {
    ZERO: label(' None', ' 沒有'),
    ONE: label('One', '1個'),
    TWO: label('Two', '2個'),
    THREE_OR_MORE: label('Three or more', '3個或以上'),
  },
  LANGUAGE: { 'TRADITIONAL CHINESE': label('Traditionl Chinese', '繁體中文'), ENGLISH: label('English', '英文') },
  NAME_TYPE_CODE: { mr: 'mr', ms: 'ms', mrs: 'mrs', miss: 'miss', dr: 'dr', mx: 'mx' },
  YEARS: Array.from({ length: new Date().getFullYear() - FIRST_YEAR + 1 }, (_, i) => String(FIRST_YEAR + i)),
  DAYS: Array.from({ length: 31 }, (_, i) => String(i + 1)),
  MONTHS: Object.fromEntries(monthNames.map((name, i) => [i + 1, name])),
  MONTHSMAPKEYZT: monthNames.map((name, i) => ({ [i + 1]: name['zh-CN'] })),
  MONTHSMAPKEYEN: monthNames.map((name, i) => ({ [i + 1]: name['en-US'] })),
  WEEKDAYZT: ['日', '一', '二', '三', '四', '五', '六'],
  WEEKDAYEN: ['SUN', 'MON', 'TUE', 'WED', 'THUR', 'FRI', 'SAT', 'SUN'],
  EMPTY_DEFAULT_VALUE: ' ',
};
