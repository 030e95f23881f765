/*
 * Renders the hook to pin down how long secrets stay available for a route. Both tests share the
 * module's one map, so each hands over its own secrets before it opens a screen.
 */
import { renderHook } from '@testing-library/react';
import { Fragment, type PropsWithChildren } from 'react';
import { expect, it } from 'vitest';
import { handOverSecrets, useHandedOverSecrets } from './handOverSecrets';

it('passes secrets to one screen until it closes', () => {
  const open = (route: string) => renderHook(() => useHandedOverSecrets(route));
  handOverSecrets('ThankYou', { password: 'first' });
  const first = open('ThankYou');
  first.rerender();
  expect([first.result.current, open('Login').result.current]).toEqual([{ password: 'first' }, {}]);

  handOverSecrets('ThankYou', { password: 'second' });
  // The first screen closes after newer secrets were set for its route, so its cleanup must leave
  // those in place.
  first.unmount();
  const second = open('ThankYou');
  expect(second.result.current).toEqual({ password: 'second' });
  second.unmount();
  expect(open('ThankYou').result.current).toEqual({});
});

it('keeps the secrets when a change of language rebuilds the screen', () => {
  handOverSecrets('ThankYou', { password: 'kept' });
  let language = 'EN';
  const App = ({ children }: PropsWithChildren) => <Fragment key={language}>{children}</Fragment>;
  const { result, rerender } = renderHook(() => useHandedOverSecrets('ThankYou'), { wrapper: App });
  // Each new key remounts the hook. React renders the new tree before it cleans up the old one, so
  // the hook still finds the secrets, but its effect must put them back after that cleanup.
  // Otherwise the second round would get {}.
  for (language of ['ZT', 'EN', 'ZT']) rerender();
  expect(result.current).toEqual({ password: 'kept' });
});
