/*
 * Renders rows of the product's page inside the app's test setup and checks their texts and where
 * a tap leads. `open` mounts a row as a screen beside two target screens, which record the
 * parameters they receive in a shared mock. Links to a brand's store don't reach those screens, so
 * that test installs a link router of its own.
 */
import { useRoute } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import type { PriceValue } from '@/services/cart/records';
import { TestIds } from '@/utils/testIds';
import { App } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { formatDeliveryDate } from '../summary/formatDeliveryDate';
import DetailDeliveryMethod from './DetailDeliveryMethod';
import DetailExpiryDate from './DetailExpiryDate';
import DetailFindStores from './DetailFindStores';
import FlagshipStores from './FlagshipStores';

const opened = vi.fn();
/**
 * Has to be rendered as a screen, because `useRoute` reads the route of the screen around it.
 */
function Opened() {
  opened(useRoute().params);
  return null;
}
function open(row: ReactElement) {
  const Page = () => row;
  render(
    <App>
      <Screens of={{ Page, DetailDeliveryTooltip: Opened, AvailableStore: Opened }} />
    </App>,
  );
}
// `void` matters here: `mockClear` returns the mock, and Vitest would call a function returned
// from `beforeEach` as a cleanup.
beforeEach(() => void opened.mockClear());

// With only a formatted text, the amount appears without its currency sign and decimals. Without a
// threshold there is no such text at all.
it.each<[PriceValue | undefined, string | undefined]>([
  [{ value: 300, formattedValue: '$300.00' }, 'Free from $300'],
  [{ formattedValue: '$1,200.00' }, 'Free from 1,200'],
  [undefined, undefined],
])('shows from which amount the supplier delivers free of charge: %o', (threshold, text) => {
  const deliveryMethods = { SupplierDirectDelivery: { uid: 'SupplierDirectDelivery', displayName: 'By the supplier' } };
  open(
    <DetailDeliveryMethod
      deliveryMethods={deliveryMethods}
      zuduSupportedDeliveryMethodsData={{ zuduSupportedDeliveryMethods: ['SupplierDirectDelivery'] }}
      supplierDeliveryThreshold={threshold}
    />,
  );
  // `queryByText` gives null instead of throwing, so the case without a threshold compares
  // undefined with undefined.
  expect(screen.queryByText(/Free from/)?.textContent).toBe(text);
  fireEvent.click(screen.getByTestId(TestIds.btnDeliveryMethod));
  expect(opened).toHaveBeenCalledWith({
    title: 'Delivery options',
    contentArr: [deliveryMethods.SupplierDirectDelivery],
  });
});

it('links to the stores only if the product can be collected', () => {
  const collected = { zuduSupportedDeliveryMethods: ['ClickAndCollect'] };
  open(
    <>
      <DetailFindStores itemCode="1" zuduSupportedDeliveryMethodsData={{}} />
      <DetailFindStores itemCode="2" zuduSupportedDeliveryMethodsData={collected} hideButton />
      <DetailFindStores itemCode="3" zuduSupportedDeliveryMethodsData={collected} isVP />
      <DetailFindStores itemCode="4" zuduSupportedDeliveryMethodsData={collected} />
    </>,
  );
  // `getByTestId` throws if several elements match, so this line also proves that the first three
  // rows have no button. Each of them differs from the fourth in one condition.
  fireEvent.click(screen.getByTestId(TestIds.btnAvailableStore));
  expect(opened).toHaveBeenCalledWith(expect.objectContaining({ productCode: '4' }));
});

it.each([
  ['/lf/tea', 'ZT', `${EnvConfig.WEBSITE_K7_URL}/zh-hk/lf/tea`],
  ['lf/tea', 'EN', `${EnvConfig.WEBSITE_K7_URL}/en/lf/tea`],
  ['lmtuat://zuvar/lf/tea', 'EN', 'lmtuat://zuvar/lf/tea'],
  ['', 'EN', undefined],
])("follows %s to the brand's own store", (url, lang, address) => {
  const follow = vi.fn();
  // Each case installs a new mock, so calls from an earlier case don't count.
  setLinkRouter({ handleDeeplinkJump: follow });
  open(<FlagshipStores url={url} lang={lang} logo="/logo.svg" brandName="Mistfold" />);
  // The logo replaces the name only if there is a URL too, so the name is expected in the last
  // case although a logo is given.
  expect(screen.queryByText('Mistfold') === null).toBe(Boolean(url));
  fireEvent.click(screen.getByTestId(TestIds.btnFlagshipStores));
  // Comparing the whole list of calls also proves that an empty URL leads to no call.
  expect(follow.mock.calls).toEqual(address ? [[address, null, 'PDP']] : []);
});

it('formats dates in the time zone of Hong Kong, and shows the shelf life of a product', () => {
  // 16:00 UTC is midnight in Hong Kong, eight hours ahead, so the date is already 4 May there.
  expect(formatDeliveryDate('2024-05-03T16:00:00Z')).toBe('4 May 2024');
  open(<DetailExpiryDate expiryDate={5} />);
  // `getByText` throws when nothing matches, so it needs no `expect`.
  screen.getByText('At least 5 days');
  screen.getByText('after it reaches you');
});
