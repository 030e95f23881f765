import { render } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { expect, it, vi } from 'vitest';
import { LiveRegionText, LiveRegionView } from './LiveRegion';

it('is announced on phones when it appears or changes, together with others that appear at the same time', async () => {
  const announce = vi.spyOn(AccessibilityInfo, 'announceForAccessibility').mockReturnValue();
  const form = (email: string, isKnown = true) => (
    <>
      <LiveRegionText>{email}</LiveRegionText>
      {isKnown && <LiveRegionView announcement="Enter your password" />}
    </>
  );
  const { rerender } = render(form('Enter your e-mail address'));
  await Promise.resolve();
  rerender(form('Enter your e-mail address', false));
  rerender(form('This is no e-mail address', false));
  await Promise.resolve();
  expect(announce.mock.calls).toEqual([
    ['Enter your e-mail address. Enter your password'],
    ['This is no e-mail address'],
  ]);
});
