import { render, screen } from '@testing-library/react';
import { createRef } from 'react';
import type { HostInstance } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { TestIds } from '@/utils/testIds';
import { PolyfillNativeFeedback } from './PolyfillNativeFeedback';
import { ShadowCard } from './ShadowCard';

afterEach(() => void vi.restoreAllMocks());

function look(props: Parameters<typeof ShadowCard>[0]) {
  const { unmount } = render(<ShadowCard {...props} />);
  const { boxShadow, borderTopLeftRadius, alignSelf } = getComputedStyle(screen.getByTestId(TestIds.shadowLoginForm));
  unmount();
  return { hasShadow: !!boxShadow && boxShadow !== 'none', radius: borderTopLeftRadius, alignSelf };
}

it('has a shadow unless it is flat or a plain tooltip', () => {
  expect(look({}).hasShadow).toBe(true);
  expect(look({ elevation: 0 }).hasShadow).toBe(false);
  expect(look({ style: { elevation: 0 } }).hasShadow).toBe(false);
  expect(look({ isToolTip: true, style: { elevation: 20 } })).toMatchObject({
    hasShadow: false,
    alignSelf: 'flex-start',
  });

  vi.spyOn(FeatureFlags, 'isEnablePricePromotionRevampDisplay').mockReturnValue(true);
  expect(look({ isToolTip: true })).toMatchObject({ hasShadow: true, alignSelf: 'flex-start' });
  expect(look({})).toMatchObject({ hasShadow: true, alignSelf: '' });
});

it("takes its border radius from the caller's style, and forwards its ref", () => {
  expect([look({ cornerRadius: 8 }).radius, look({ style: { borderRadius: 20 } }).radius]).toEqual(['8px', '20px']);
  const ref = createRef<HostInstance>();
  render(<ShadowCard ref={ref} />);
  expect(ref.current).toBe(screen.getByTestId(TestIds.shadowLoginForm));
});

it('uses the test ID of its caller', () => {
  render(<PolyfillNativeFeedback testID="tile" accessibilityLabel="Fruit" />);
  expect(screen.getByRole('button', { name: 'Fruit' })).toHaveAttribute('data-testid', 'tile');
});
