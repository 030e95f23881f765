import { expect, it, vi } from 'vitest';
import { changeCartQuantity } from '@/components/product/cardActions';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { batchAddProduct } from './batchAddProduct';
import { addHeldItem } from './heldItem';

it('charges the advertiser once it has added a product, and reports only the items in stock', async () => {
  const THREE_LEFT = '301100';
  const click = 'https://ads.example/click';
  const shop = openSandbox();
  const session = await goShopping(shop);
  void FirebaseAnalytics.setCollectionEnabled(true);
  vi.spyOn(NavigationService, 'navigate').mockReturnValue(undefined);
  const reports = () => [
    shop.requests.filter(({ url }) => url === click).length,
    recorder.list('Firebase Analytics').flatMap(({ call, details }) => (call === 'add_to_cart' ? details : [])),
  ];

  const { code, guid } = session.cart().currentCart;
  session.dispatch(CartActions.setCurrentCart({ code, guid, deliveryMode: {} }));
  const card = { data: { code: THREE_LEFT, isMaterialProduct: true, cm: click } };
  changeCartQuantity(card, 5, (request) => batchAddProduct(card, request), vi.fn());
  expect(reports()).toEqual([0, []]);
  addHeldItem();
  await vi.waitFor(() =>
    expect(reports()).toEqual([1, [expect.objectContaining({ items: [expect.objectContaining({ quantity: 3 })] })]]),
  );
});
