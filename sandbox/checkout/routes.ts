import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { cartRecord } from '../cart/record';
import type { Carts } from '../cart/routes';
import { inLanguage, languageOf, type Language } from '../language';
import { sendImage } from '../product/media';
import { emojiDataUrl, emojiFileName, svgText } from '../product/pictures';
import data from './data.json';

const pictures = {
  bottles: (language: Language) => `
    <path fill="#e9f6dc" d="M0 0H360V67H0Z"/>
    <image x="14" y="8" width="50" height="50" href="${emojiDataUrl(emojiFileName('♻️'))}"/>
    <g text-anchor="start">${svgText(data.bottles[language], { x: 78, y: 40, width: 260 }, 17, '#2f5b00', 500)}</g>`,
  stamp: () => `<image width="40" height="40" href="${emojiDataUrl(emojiFileName('🎟️'))}"/>`,
};

/** Content that the checkout shows besides the cart itself. */
export function checkoutRoutes({ commerce }: Hosts, members: Members, { all }: Carts) {
  const shop = commerce.basePath(K7_SCHEMA);

  // The older platform identifies members by their device, has one cart for each, and uses its own names for some
  // totals.
  shop.get('/cart', (c) => {
    const member = members.ofDevice(c.req.header('x-session-token'));
    const [cart] = member ? all.ofMember(member, 'STANDARD') : [];
    if (!cart) return c.json({});
    const { appliedVouchers, rewardLoyaltyPoints, ...record } = cartRecord(cart, languageOf(c));
    return c.json({
      ...record,
      subTotalCart: record.subTotal,
      totalPriceWithoutShippingFee: record.subTotal,
      totalEarnedPoints: rewardLoyaltyPoints,
      voucherInfos: appliedVouchers,
      deliveries: [{ type: 'ROZORAVO', entries: record.entries }],
      outOfStockEntries: [],
      insufficientEntries: [],
      supplier: [],
    });
  });
  commerce.get('/medias/checkout/:name{(bottles|stamp)-(EN|ZT)\\.svg}', (c) => {
    const [name, language] = c.req.param('name').replace('.svg', '').split('-') as [keyof typeof pictures, Language];
    return sendImage(c, pictures[name](language), name === 'stamp' ? [40, 40] : [360, 67]);
  });
  shop.get('/checkouttnc', (c) => c.json(inLanguage(data.terms, languageOf(c)) as object));

  shop.get('/cms/pages', (c, next) => {
    if (c.req.query('pageLabelOrId') !== '/checkout') return next();
    const language = languageOf(c);
    const content = JSON.stringify(inLanguage(data.recycling, language)).replaceAll('{language}', language);
    const slots = Object.entries(JSON.parse(content) as object);
    return c.json({
      contentSlots: {
        contentSlot: slots.map(([position, component]) => ({ position, components: { component: [component] } })),
      },
    });
  });
}
