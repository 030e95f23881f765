/*
 * Checks what the tutorial functions hand to the popup opener, which a mock replaces here, so
 * nothing is rendered. One mock serves the whole test, so its call count grows from step to step.
 */
import { expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { FeatureFlags } from '@/config/FeatureFlags';
import { appRatingColourPopup, shouldFirstTimeTutorialShow, shouldShowCartTutorialModal } from './tutorials';

it('marks a tutorial as seen before it closes', () => {
  const open = vi.fn();
  setPopupOpener(open);
  const steps: string[] = [];
  const step = (name: string) => () => void steps.push(name);

  shouldFirstTimeTutorialShow({ lang: 'EN', setDeliveryFilter: step('filter'), setHasShownMyListTutor: step('list') });
  expect(open).toHaveBeenLastCalledWith('DeliveryFilterModal', { lang: 'EN', onOk: expect.any(Function) });
  // The recorder passed as hidden comes last in the array, which proves that both steps ran before
  // closing.
  open.mock.lastCall?.[1].onOk(step('hidden'));
  expect(steps).toEqual(['filter', 'list', 'hidden']);

  shouldShowCartTutorialModal({ lang: 'ZT', marginTop: 1, editBtnMargin: 2, setShowTutorial: step('seen') });
  expect(open.mock.lastCall).toMatchObject(['CartTutorialModal', { lang: 'ZT', marginTop: 1, indicatorMarginTop: 2 }]);

  const flag = vi.spyOn(FeatureFlags, 'enableThankYouPageRating').mockReturnValue(false);
  appRatingColourPopup({ navigation: { push: vi.fn() } });
  // Still the two tutorials from above: with the flag off, nothing opens.
  expect(open).toHaveBeenCalledTimes(2);
  flag.mockReturnValue(true);
  appRatingColourPopup({ navigation: { push: vi.fn() } });
  expect(open.mock.lastCall?.[0]).toBe('AppRatingColourPopup');
});
