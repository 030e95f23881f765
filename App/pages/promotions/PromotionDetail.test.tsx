import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import PromotionDetail from './PromotionDetail';

it.each([
  [{ promotionType: 'Summer', promotionName: 'Cool drinks' }, 'Cool drinks'],
  [{ promotionType: 'Best Sellers' }, 'Best Sellers'],
  [{ promotionType: 'Summer' }, 'Summer'],
  [{}, 'Promotions'],
])('with %j, the title is "%s"', (params, title) => {
  vi.spyOn(PromotionApi, 'getPromotionGoods').mockResolvedValue({});
  render(<Screens of={{ PromotionDetail }} params={params} />, { wrapper: App });
  expect(screen.getByText(title)).toBeVisible();
});
