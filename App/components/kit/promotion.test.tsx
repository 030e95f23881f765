import { render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { Images } from '@/images';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { TestIds } from '@/utils/testIds';
import AlcoholModule from './AlcoholModule';
import { createPromotionGoodsCard, type PromotedCardProps } from './createPromotionGoodsCard';
import { MoneyPrice } from './MoneyPrice';

const ALL = { flashSalePrice: 5, memberPrice: 6, promoPrice: 7, retailPrice: 8 };
it.each<[ComponentProps<typeof MoneyPrice>, string]>([
  [ALL, '$5.00$7.00'],
  [{ ...ALL, flashSaleRemainingQuota: 4 }, '$5.00$7.00Only 4 left'],
  [{ flashSalePrice: 5, retailPrice: 8, flashSaleRemainingQuota: 0 }, '$5.00$8.00'],
  [{ ...ALL, flashSaleOldPrice: 9, flashSaleRemainingQuota: 4, isFlashSale: false }, '$5.00$9.00'],
  [{ ...ALL, flashSalePrice: undefined }, '$6.00$7.00'],
  [{ memberPrice: 6, retailPrice: 8 }, '$6.00$8.00'],
  [{ promoPrice: 7, retailPrice: 8 }, '$7.00$8.00'],
  [{ promoPrice: 7 }, '$7.00'],
  [{ retailPrice: { formattedValue: 'HK$8.00' } }, '$8.00'],
  [{}, ''],
])('shows %j as "%s"', (prices, text) => {
  expect(render(<MoneyPrice {...prices} />).container.textContent).toBe(text);
});

it.each([
  ['不得售賣。No sale. ', '不得售賣。No sale. '],
  ['不得售賣。No sale.。第三句', '不得售賣。No sale.'],
  ['不得售賣。', '不得售賣。'],
  ['No sale to minors.', 'No sale to minors.'],
  [undefined, ''],
])('shows the alcohol warning %j as "%s"', (ALCOHOL_WARNING, text) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ALCOHOL: { ALCOHOL_WARNING } }));
  const { container } = render(
    <Provider store={store}>
      <AlcoholModule />
    </Provider>,
  );
  expect(container.textContent).toBe(text);
});

const onRender = vi.fn<(props: PromotedCardProps) => void>();
const Card = createPromotionGoodsCard((props) => {
  onRender(props);
  return <Text>{props.data.name}</Text>;
});
type CardProps = ComponentProps<typeof Card>;
beforeEach(() => void onRender.mockClear());

const medal = () => {
  const badge = screen.queryByTestId(TestIds.viewImgBackground);
  const source = badge?.querySelector('img')?.getAttribute('src');
  return badge && [badge.textContent, Object.entries(Images).find(([, image]) => String(image) === source)?.[0]];
};
it.each<[CardProps, [string, string] | null]>([
  [{ rank: true, index: 0 }, ['1', 'topOneIcon']],
  [{ rank: true, index: 3 }, ['4', 'topNextIcon']],
  [{ rank: true, index: 19 }, ['20', 'top5to10Icon']],
  [{ rank: true, index: 20 }, null],
  [{ rank: true, index: 2, componentId: 'activityModule' }, ['3', 'topThreeIcon']],
  [{ rank: true, index: 3, componentId: 'activityModule' }, null],
  [{ rank: false, index: 0 }, null],
])('gives %j the rank badge %j', (props, badge) => {
  render(<Card {...props} />);
  expect(medal()).toEqual(badge);
  expect(onRender.mock.lastCall?.[0].isHideMark).toBe(props.rank);
});

it('re-renders only for visible changes', () => {
  const card = (props: CardProps, price = 5) => (
    <Card data={{ code: '1', zuduPrice: { value: price } }} itemListData={{}} setItemCode={() => {}} {...props} />
  );
  const { rerender } = render(card({}));
  rerender(card({ imageStyle: { width: 9 }, containerStyle: { height: 9 } }));
  expect(onRender).toHaveBeenCalledTimes(1);
  rerender(card({}, 6));
  rerender(card({ containerStyle: { width: 9 } }, 6));
  expect(onRender).toHaveBeenCalledTimes(3);
});

it('follows a flash sale, an offer or an advertisement that begins or ends', () => {
  const price = { value: 5 };
  const records: CardProps['data'][] = [
    { flashSalePrice: { flashSalePriceData: price, remainingQuota: 3 } },
    { flashSalePrice: { flashSalePriceData: price, remainingQuota: 0 } },
    { promotionFirstTag: 'Buy 2' },
    { cm: 'https://ads.example/a' },
    {},
  ];
  const { rerender } = render(<Card data={{}} />);
  for (const data of records) {
    rerender(<Card data={data} />);
    expect(onRender.mock.lastCall?.[0].data).toBe(data);
  }
});
