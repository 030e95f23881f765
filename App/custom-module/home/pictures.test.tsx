import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { ModuleItem } from '@/services/home/records';
import { App } from '../../../tests/app';
import type { CustomModuleProps } from '../props';
import { magicBlockPositions, rowItemSize } from './magicLayouts';
import MagicModule from './MagicModule';
import OnlineModule from './OnlineModule';

const round = (value: object) =>
  Object.fromEntries(Object.entries(value).map(([key, size]) => [key, Math.round(Number(size) * 100) / 100]));

it.each([
  ['1line3', 10, 1, { top: 0, left: 128.33, width: 118.33, height: 150 }],
  ['1left2right', 5, 2, { right: 0, bottom: -8, width: 189.83, height: 76.13 }],
  ['1left3right', 5, 2, { right: 95, bottom: 0, width: 90, height: 72.5 }],
  ['1up2down', 6, 0, { top: 0, left: 0, width: 375, height: 80 }],
])('positions the images of "%s"', (name, gap, index, place) => {
  expect(round(magicBlockPositions(name, { width: 375, height: 150, gap })?.[index] ?? {})).toEqual(place);
});

it.each([
  [1, { width: 355, height: 72 }],
  [2, { width: 172.5, height: 172.5 }],
  [3, { width: 145.32, height: 198.48 }],
  [5, { width: 81.25, height: 101.56 }],
])('sizes each of %i images in a row', (count, size) => {
  expect(round(rowItemSize(count, 355, 10))).toEqual(size);
});

const handle = vi.fn();
beforeEach(() => void handle.mockClear());
const item = (name: string, fields: ModuleItem = {}): ModuleItem => ({
  uri: { en: `/${name}.jpg`, zt: `/${name}.jpg` },
  altText: { en: name, zt: name },
  targetConfigV2: { en: { id: `${name}-en` } },
  ...fields,
});
const draw = (Module: ComponentType<Pick<CustomModuleProps, 'config' | 'lang'>>, lang: 'en' | 'zt', config: object) => {
  const style = { height: 150, marginHorizontal: 0, marginBottom: 15 };
  const whole = { itemList: [item('a'), {}, item('b')], style, handle, ...config };
  return render(<Module config={whole as unknown as CustomModuleProps['config']} lang={lang} />, { wrapper: App });
};

it.each([
  ['1rowList', 'en', ['a-en']],
  // A row falls back to the English link, a block does not.
  ['1rowList', 'zt', ['a-en']],
  ['1left1right', 'en', ['a-en']],
  ['1left1right', 'zt', []],
] as const)('follows the links of a "%s" in %s', (name, lang, opened) => {
  draw(MagicModule, lang, { name });
  expect(screen.getAllByRole('button')).toHaveLength(2);
  fireEvent.click(screen.getByRole('button', { name: 'a' }));
  expect(handle.mock.calls.map(([link]) => (link as { id: string }).id)).toEqual(opened);
});

it.each([
  [MagicModule, { name: 'spiral' }],
  [MagicModule, { name: '1left1right', style: { marginHorizontal: 0 } }],
  [MagicModule, { name: '1rowList', itemList: [] }],
  [OnlineModule, { CarouselMode: '1', itemList: [{}] }],
  [OnlineModule, { CarouselMode: '2', itemList: [] }],
])('renders nothing if its images or settings are missing', (Module, config) => {
  expect(draw(Module, 'en', config).container.textContent).toBe('');
  expect(screen.queryByRole('button')).toBeNull();
});
