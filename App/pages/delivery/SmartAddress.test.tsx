import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { allowTranslation } from '@/platform/translation';
import SearchActions from '@/store/search/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { translate } from '../../../tests/translate';
import SmartAddress from './SmartAddress';

it('finds a street whose name is typed in full while the browser translates the page', () => {
  allowTranslation();
  vi.useFakeTimers();
  const { container } = render(<Screens of={{ SmartAddress }} params={{}} />, { wrapper: App });
  for (const typed of ['kestrel', 'kestrel lane']) {
    fireEvent.change(screen.getByRole('textbox', { name: 'Search' }), { target: { value: typed } });
    act(() => void vi.runAllTimers());
    act(() => void store.dispatch(SearchActions.getSmartAddressSuggestionsSuccess([{ streetName: 'Kestrel Lane' }])));
    expect(screen.getByRole('button', { name: 'Kestrel Lane' })).toBeVisible();
    translate(container);
  }
  vi.useRealTimers();
});
