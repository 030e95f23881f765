/*
 * Renders modules through the real `Module` and checks what reaches the renderer and what appears
 * on the page. Two registry entries are replaced before each test: one records its props, the
 * other can be made to throw. This works without mocking files because `Module` looks renderers up
 * while rendering. The tests share the store variable and the list of recorded props, and both are
 * renewed each time.
 */
import { cleanup, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { CustomModuleConfig } from '@/services/home/records';
import { setAppLang } from '@/services/http/language';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import CustomModuleRegistry from './CustomModuleRegistry';
import { Module } from './Module';
import type { CustomModuleProps } from './props';

let store: ReturnType<typeof createAppStore>['store'];
const renderedProps: CustomModuleProps[] = [];
/**
 * The props of the latest render, or undefined if the recording renderer has not run.
 */
const last = () => renderedProps.at(-1);

beforeEach(() => {
  ({ store } = createAppStore(reducers, function* () {}, []));
  renderedProps.length = 0;
  CustomModuleRegistry.SwiperModule = (props) => {
    renderedProps.push(props);
    // Shows the text for the language in `lang`, so the tests can read the chosen language from
    // the page.
    return <Text>{props.config.itemList.map(({ uri }) => uri?.[props.lang]).join()}</Text>;
  };
  CustomModuleRegistry.MagicModule = ({ config }) => {
    // Throwing while rendering is what makes the boundary around a module step in.
    if (config.mode === 'broken') throw new Error('broken');
    return <Text>{config.mode}</Text>;
  };
});
// The entries are removed, not put back; `beforeEach` sets them again for the next test.
afterEach(() => {
  delete CustomModuleRegistry.SwiperModule;
  delete CustomModuleRegistry.MagicModule;
  vi.restoreAllMocks();
});

/**
 * The index keeps keys unique when an id occurs twice. The keys also stay the same on a rerender,
 * so React updates the existing boundaries instead of creating new ones.
 */
const page = (items: readonly CustomModuleConfig[], isFocus = true) => (
  <Provider store={store}>
    {items.map((item, index) => (
      <Module key={`${item.id}_${index}`} item={item} isFocus={isFocus} />
    ))}
  </Provider>
);

const pictures = { uri: { en: 'english', zt: 'chinese' } };
// Props that the server must not set.
const forged = { handle: 'x', style: 'x', componentId: 'x' };
/**
 * The second picture has no Chinese address, so its English one is expected in both languages.
 */
const swiper = { id: 'imageModule', config: { itemList: [pictures, { uri: { en: 'both' } }], radius: '8', ...forged } };

it('renders a module with its settings, in the shopper’s language', () => {
  render(page([swiper]));
  expect(screen.getByTestId('homeViewSwiperModule').textContent).toBe('english,both');
  expect(last()).toMatchObject({ isFocus: true, lang: 'en' });
  // The forged fields lose because `Module` writes its own values after spreading the
  // configuration. The radius "8" arrives as the number 8 in the style.
  expect(last()?.config).toMatchObject({
    componentId: 'imageModule',
    handle: handleModuleLink,
    style: { borderRadius: 8 },
  });
  setAppLang('ZT');
  // The language outlives a test, so it is reset even if an expectation fails.
  onTestFinished(() => setAppLang('EN'));
  // Without unmounting the first page, `getByTestId` would find two matches and throw.
  cleanup();
  render(page([swiper]));
  expect(screen.getByTestId('homeViewSwiperModule').textContent).toBe('chinese,both');
});

it('passes numbers that were entered as text, and omits fields that were left empty', () => {
  render(page([{ id: 'imageModule', config: { itemSpace: '', limitNum: '6', mode: '' } }]));
  const { itemSpace, limitNum, mode } = last()?.config ?? {};
  expect([itemSpace, limitNum, mode]).toEqual([undefined, 6, undefined]);
});

// Both renders pass the same `swiper` object, so the memoised configuration is reused although
// `isFocus` changes.
it('keeps the same configuration object when only other props change', () => {
  const { rerender } = render(page([swiper]));
  const first = last()?.config;
  rerender(page([swiper], false));
  expect([last()?.isFocus, last()?.config === first]).toEqual([false, true]);
});

it('leaves out unknown and broken modules, until they are corrected', () => {
  const reported = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Each call creates a new `config` object, and a boundary compares that reference to decide
  // whether to try again.
  const magic = (mode: string) => ({ id: 'magicModule', config: { mode } });
  const { rerender, container } = render(
    page([{ id: 'snowfallModule' }, { id: 'topBrowseModule' }, magic('broken'), magic('whole')]),
  );
  // A count of 1 belongs to the wrapper of the working module, which holds just its text. It comes
  // first because the three modules before it leave no element behind.
  expect([container.textContent, container.firstElementChild?.childElementCount]).toEqual(['whole', 1]);
  expect(reported).toHaveBeenCalled();
  rerender(page([{ id: 'snowfallModule' }, { id: 'topBrowseModule' }, magic('mended'), magic('whole')]));
  expect(container.textContent).toBe('mendedwhole');
});
