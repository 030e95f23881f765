import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { InViewContext } from '@/components/home/InViewContext';
import type { ModuleItem } from '@/services/home/records';
import { App } from '../../../tests/app';
import type { CustomModuleProps } from '../props';
import TextModule from './TextModule';
import TextNotifModule from './TextNotifModule';

const handle = vi.fn();
const configOf = (config: object) => ({ handle, ...config }) as unknown as CustomModuleProps['config'];
const ticker = (itemList: readonly ModuleItem[], isOnScreen = true) => (
  <App>
    <InViewContext value={isOnScreen}>
      <TextModule config={configOf({ itemList })} lang="en" />
    </InViewContext>
  </App>
);
const line = (text: string, dates: Partial<ModuleItem> = { startDate: '', endDate: '' }): ModuleItem => ({
  text: { en: text },
  targetConfigV2: { en: { id: text } },
  ...dates,
});
const shown = () => screen.queryByRole('button')?.getAttribute('aria-label') ?? null;
/** In steps, because each timer is only set when the one before it has run. */
const pass = async (seconds: number) => {
  for (let second = 0; second < seconds; second++) await act(() => vi.advanceTimersByTimeAsync(1000));
};

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-01-02T12:00:00+08:00') });
  handle.mockClear();
});

it.each<[Partial<ModuleItem>, boolean]>([
  [{ startDate: '', endDate: '2026-01-01' }, true],
  [{ startDate: '2026-01-01', endDate: '2026-01-03' }, true],
  [{ startDate: '2026-01-01', endDate: '2026-01-02T10:00:00+08:00' }, false],
  [{ startDate: 'soon', endDate: 'later' }, false],
  [{ startDate: '2026-01-01' }, false],
  [{}, false],
])('shows a line with the dates %o: %s', (dates, isShown) => {
  render(ticker([line('a', dates)]));
  expect(shown()).toBe(isShown ? 'a' : null);
});

it('shows the lines in turn while they are visible, and opens the link of the current one', async () => {
  const lines = ['a', 'b', 'c'].map((text) => line(text));
  const { rerender } = render(ticker(lines));
  const shownTexts: (string | null)[] = [];
  for (let turn = 0; turn < 4; turn++) {
    await pass(7);
    shownTexts.push(shown());
  }
  expect(shownTexts).toEqual(['b', 'c', 'a', 'b']);
  fireEvent.click(screen.getByRole('button'));
  expect(handle).toHaveBeenCalledExactlyOnceWith({ id: 'b' });

  rerender(ticker(lines, false));
  await pass(20);
  expect([shown(), vi.getTimerCount()]).toEqual(['b', 0]);
  // The current line is removed.
  rerender(ticker([line('a')]));
  expect(shown()).toBe('a');
  await pass(8);
  expect(shown()).toBe('a');
});

it('passes on a copy of the notice’s link, with its language and title', () => {
  const link = { params: { value: '/a' }, title: { zt: '題' } };
  const notice = (lang: 'en' | 'zt') => (
    <TextNotifModule config={configOf({ title: { zt: '通告' }, targetConfigV2: { zt: link } })} lang={lang} />
  );
  const { rerender, container } = render(notice('en'));
  expect(container.textContent).toBe('');
  rerender(notice('zt'));
  fireEvent.click(screen.getByRole('button', { name: '通告' }));
  expect(handle).toHaveBeenCalledWith({ ...link, params: { value: '/a', lang: 'zh-hk', title: '題' } });
  expect(link.params).toEqual({ value: '/a' });
});
