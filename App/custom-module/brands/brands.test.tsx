/*
 * Renders brand modules through the common Module component, clicks all their links and compares
 * the complete list of resulting calls. Navigation and link routing are replaced by spies, so a
 * superfluous call fails a test just as a missing one does.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import * as router from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import type { CustomModuleConfig } from '@/services/home/records';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { Module } from '../Module';

const handleLink = vi.spyOn(router, 'handleModuleLink').mockReturnValue(undefined);
const navigate = vi.spyOn(NavigationService, 'navigate').mockImplementation(() => {});
const show = (item: CustomModuleConfig) => render(<Module item={item} />, { wrapper: App });

beforeEach(() => {
  // Clears the recorded calls but keeps the replacements above, which are installed once for the
  // whole file.
  vi.clearAllMocks();
  // The store is shared by the tests, so the language is set again before each of them.
  store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});

it('opens the brand of a logo, if it has one in this language', () => {
  const brand = (label: string) => ({ brandCode: label, label, params: {} });
  // The second brand has a link in another language only. Its logo is rendered and clicked too,
  // but must not navigate.
  const itemList = [{ targetConfigV2: { en: brand('moor') } }, { targetConfigV2: { zt: brand('lung') } }];
  show({ id: 'productModule', config: { itemList } });
  for (const logo of screen.getAllByRole('link')) fireEvent.click(logo);
  expect(navigate.mock.calls).toEqual([['PromotionBrand', { brandCode: 'moor', name: 'moor' }]]);
});

it('gives the image and the name of a category separate links', () => {
  const goods = { id: 'apples' };
  const classify = { id: 'fruit', categoryCode: '01', categoryName: { en: 'Fruit' } };
  // Theme 9 has no background picture, which must not break the tile. The second item has an empty
  // category and no goods, so two of the four clicked links must not reach the router.
  show({ id: 'posterModule', config: { itemList: [{ goods, classify, theme: 9 }, { classify: {} }] } });
  for (const link of screen.getAllByRole('link')) fireEvent.click(link);
  expect(handleLink.mock.calls).toEqual([[goods], [classify]]);
});
