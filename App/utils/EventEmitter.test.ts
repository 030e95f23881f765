/*
 * Checks that a second listener is ignored for an ordinary event but kept for one that allows
 * several.
 */
import { expect, it, vi } from 'vitest';
import { EventEmitter } from './EventEmitter';

it('keeps one listener per event, except for events that allow several', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  for (const event of ['ExpressQuotaFull', 'HomePageGoToTop']) {
    EventEmitter.on(event, first);
    EventEmitter.on(event, second);
    EventEmitter.emit(event, 1);
  }
  // The first listener hears both events, the second only HomePageGoToTop.
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([2, 1]);
  // Removing the first listener frees its place for the second.
  EventEmitter.off('ExpressQuotaFull', first);
  EventEmitter.on('ExpressQuotaFull', second);
  EventEmitter.emit('ExpressQuotaFull');
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([2, 2]);
});
