import { useRoute } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { expect, it, onTestFinished, vi } from 'vitest';
import { Images } from '@/images';
import { setAppLang } from '@/services/http/language';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import { Rating } from './Rating';
import { RatingSalesPerPeriod } from './RatingSalesPerPeriod';

const letters = new Map([
  [String(Images.starV3), 'F'],
  [String(Images.starHalfV3), 'h'],
  [String(Images.starGrayV3), '.'],
]);
const stars = () =>
  Array.from(document.querySelectorAll('img'), (img) => letters.get(img.getAttribute('src') ?? '')).join('');

it.each([
  [0, '.....'],
  [3, 'FFF..'],
  [4.2, 'FFFF.'],
  [4.3, 'FFFFh'],
  ['4.7', 'FFFFh'],
  [4.8, 'FFFFF'],
  [5, 'FFFFF'],
])('renders a rating of %s as %s', (rating, row) => {
  render(<Rating rating={rating} useV3 />);
  expect(stars()).toBe(row);
});

it('renders only whole stars without useV3', () => {
  render(<Rating rating={3.5} />);
  expect(stars()).toBe('FFF..');
});

const line = (props: ComponentProps<typeof RatingSalesPerPeriod>) => (
  <Provider store={store}>
    <RatingSalesPerPeriod {...props} />
  </Provider>
);

it('rounds the average before it chooses the stars', () => {
  render(line({ averageRating: 4.75, showRating: true }));
  expect(stars()).toBe('FFFFF');
  expect(screen.getByText('4.8')).toBeInTheDocument();
});

it('translates the sold label, and shows it outside the rating line in express mode', () => {
  const { rerender } = render(line({ sellQuantity: 200 }));
  const whole = () => screen.getByTestId(TestIds.commonViewRatingComponent);
  expect(whole()).toHaveTextContent('| 100+ sold');
  rerender(line({ sellQuantity: 200, comeFrom: 'expressMode' }));
  expect(whole()).not.toHaveTextContent('sold');
  expect(screen.getByText('100+ sold')).toBeInTheDocument();
  rerender(line({ sellQuantity: 200, comeFrom: 'expressMode', hideSoldLabel: true }));
  expect(screen.queryByText('100+ sold')).toBeNull();

  setAppLang('ZT');
  onTestFinished(() => setAppLang('EN'));
  rerender(line({ sellQuantity: 200 }));
  expect(whole()).toHaveTextContent('| 已售 100+');
});

it('opens the reviews from the product page, after a login for guests', () => {
  const onPress = vi.fn();
  const tapped = vi.fn();
  const Product = () => line({ comeFrom: 'ProductDetail', itemCode: 'BP_1', averageRating: 4 });
  function Opened() {
    const { name, params } = useRoute();
    tapped(name, params);
    return <Text>{name}</Text>;
  }
  const open = () => render(<Screens of={{ ProductDetail: Product, Login: Opened, ProductReview: Opened }} />);
  store.dispatch(BaseActions.setIsLogin(false));
  const { unmount } = open();
  fireEvent.click(screen.getByRole('button'));
  const way = { name: 'ProductDetail', page: 'pdpBrand', itemCode: 'BP_1' };
  expect(tapped).toHaveBeenLastCalledWith('Login', expect.objectContaining(way));
  unmount();

  store.dispatch(BaseActions.setIsLogin(true));
  open();
  fireEvent.click(screen.getByRole('button'));
  expect(tapped).toHaveBeenLastCalledWith('ProductReview', expect.objectContaining({ itemCode: 'BP_1' }));

  tapped.mockClear();
  render(line({ comeFrom: 'ProductDetail', onPress }));
  fireEvent.click(screen.getAllByRole('button').at(-1)!);
  expect([onPress.mock.calls.length, tapped.mock.calls.length]).toEqual([1, 0]);
});
