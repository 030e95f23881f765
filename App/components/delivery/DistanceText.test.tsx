import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { DistanceText } from './DistanceText';

const textOf = (props: object) => render(<DistanceText {...props} />, { wrapper: App }).container.textContent;

it("shows short distances in metres, and measures them once the shopper's position is known", () => {
  expect([0.25, 0.0004, 1, undefined].map((distance) => textOf({ distance }))).toEqual(['250m', '1m', '1.00km', '—']);
  store.dispatch(BaseActions.getLatitudeAndLongitudeSuccess({ latitude: 22.3, longitude: 114.2 }));
  expect(textOf({ latitude: 22.31, longitude: 114.2, distance: 7 })).toMatch(/^1\.1\dkm$/);
});
