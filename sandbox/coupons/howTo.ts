import type { Language } from '../language';
import { emojiFileName, svgText, placeArt } from '../product/pictures';

const rest = [
  { art: '🛒', EN: 'Fill your cart', ZT: '選購心水貨品' },
  { art: '💳', EN: 'Choose it when you pay', ZT: '結帳時選用' },
];
const pointTexts = {
  coupon: [{ art: '🎟️', EN: 'Collect the coupon', ZT: '領取優惠券' }, ...rest],
  voucher: rest,
};
type Way = keyof typeof pointTexts;

const STEP = 220;
export const sizeOfHowTo = (way: Way) => [400, pointTexts[way].length * STEP];

/** How a coupon or an e-voucher is used, step by step. */
export const howToPicture = (way: Way, language: Language) =>
  `<path fill="#eaf4ff" d="M0 0H400V${pointTexts[way].length * STEP}H0Z"/>${pointTexts[way]
    .map(
      ({ art, ...names }, at) =>
        placeArt(emojiFileName(art), 145, at * STEP + 24, 110) +
        svgText(`${at + 1}. ${names[language]}`, { x: 200, y: at * STEP + 180, width: 360 }, 26, '#1e388c', 700),
    )
    .join('')}`;
