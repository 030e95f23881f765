import { expect, it } from 'vitest';
import { openSandbox } from '../../tests/sandbox';
import { goShopping } from '../../tests/shopper';
import AccountActions from './account/slice';
import CartActions from './cart/slice';
import GoodsActions from './product/slice';
import WishListActions from './wishlist/slice';

const shop = openSandbox();
const address = { firstName: 'Siu Man', lastName: 'Chan', district: 'SHA_TIN', streetName: '1 Example Street' };

it.each([
  ['/addresses', () => AccountActions.addAddress({ addressForm: address, comeFrom: 'addAddress' })],
  ['/reviews', () => GoodsActions.addGoodsDetailReviews({ itemCode: 'BP_102001', formParam: { rating: 5 } })],
  ['someList', () => CartActions.addShareListToCart('someList')],
  ['/add/from/', () => WishListActions.addWishlistEntriesToCart('hotpot-night')],
  ['undle', () => CartActions.addCartForBundle('someBundle')],
  ['/paymentdetails/', () => AccountActions.removeCredit('someCard')],
])('sends one request to …%s for two quick taps', async (path, save) => {
  const session = await goShopping(shop, { isMember: true });
  session.dispatch(save());
  session.dispatch(save());
  await shop.rest();
  const sent = shop.requests.filter(({ method, url }) => method !== 'GET' && url.includes(path));
  expect(sent).toHaveLength(1);
});
