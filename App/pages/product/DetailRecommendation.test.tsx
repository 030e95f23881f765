/*
 * Renders the recommendations for one product and checks the name on its heart button and the
 * analytics list that a tap on its card is credited to.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { productEvents } from '@/analytics/events/productEvents';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import DetailRecommendation from './DetailRecommendation';

/**
 * The category gives the credit somewhere wrong to go, so the last check can tell the two apart.
 */
const honey = { code: 'BP_9', name: 'Honey', categoryNameLevels: [{ code: '04', name: 'Pantry' }] };

it('has hearts like a listing, but credits taps to its own list instead of the category', () => {
  const select = vi.spyOn(productEvents(), 'didSelectProducts');
  const Page = () => <DetailRecommendation data={{ products: [honey] }} />;
  render(
    <App>
      <Screens of={{ Page, ProductDetail: () => null }} />
    </App>,
  );
  screen.getByRole('button', { name: 'Save to a list, Honey' });
  fireEvent.click(screen.getByRole('link', { name: /Honey/ }));
  expect(select.mock.lastCall?.[1]).toMatchObject({ item_list_id: 'pdp_related product' });
});
