import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { productEvents } from '@/analytics/events/productEvents';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import DetailRecommendation from './DetailRecommendation';

const honey = { code: 'BP_9', name: 'Honey', categoryNameLevels: [{ code: '04', name: 'Pantry' }] };

it('credits taps to the list whose view is reported, not to the category of the product', () => {
  const select = vi.spyOn(productEvents(), 'didSelectProducts');
  const Page = () => <DetailRecommendation data={{ products: [honey] }} />;
  render(
    <App>
      <Screens of={{ Page, ProductDetail: () => null }} />
    </App>,
  );
  fireEvent.click(screen.getByRole('link', { name: /Honey/ }));
  expect(select.mock.lastCall?.[1]).toMatchObject({ item_list_id: 'pdp_related product' });
});
