/*
 * Checks that the status bar height is added to each requested property, where a missing height or
 * property counts as 0: paddingTop becomes 0 + 24.
 */
import { expect, it } from 'vitest';
import { setCustomHeight } from './StatusBarHelpers';

it('adds the status bar height to the given style properties', () => {
  const elementStyle = { height: 56 };
  expect(setCustomHeight({ statusBarHeight: 24, elementStyle })).toEqual({ height: 80, paddingTop: 24 });
  expect(setCustomHeight({ statusBarHeight: 24, elementStyle, changeValue: ['marginTop'] })).toEqual({ marginTop: 24 });
  expect(setCustomHeight({ elementStyle })).toEqual({ height: 56, paddingTop: 0 });
});
