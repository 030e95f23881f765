/*
 * Checks that parameters are cut to the service's limits, that missing values are left out and
 * that status codes fall into the expected groups.
 */
import { expect, it } from 'vitest';
import { buildApiFailureParams, buildAuthLogoutParams, encodeParams, statusBucket } from './events';

it('keeps events within the limits of the analytics service', () => {
  const many = Object.fromEntries(Array.from({ length: 30 }, (_, i) => [`p${i}`, i]));
  // The two missing values come first but don't use up the limit of 25, because they are filtered
  // out before the cut.
  expect(Object.keys(encodeParams({ none: null, nothing: undefined, ...many }))).toEqual(
    Object.keys(many).slice(0, 25),
  );
  expect(encodeParams({ ['n'.repeat(50)]: 'v'.repeat(150) })).toEqual({ ['n'.repeat(40)]: 'v'.repeat(100) });
  expect(encodeParams({ where: 'https://shop.example/a?token=SECRET' })).toEqual({
    where: 'https://shop.example/a?token=*',
  });
});

it('omits unknown values, and sends booleans as numbers', () => {
  expect(encodeParams(buildApiFailureParams({ errorType: 'debug_log_bundle', networkType: 'wifi' }))).toEqual({
    error_type: 'debug_log_bundle',
    network_type: 'wifi',
  });
  // The builder also lists its other names, with undefined values, and encodeParams removes them.
  expect(encodeParams(buildApiFailureParams({ isTokenRefresh: true }))).toEqual({ is_token_refresh: 1 });
  expect(encodeParams(buildAuthLogoutParams({ hadPendingRetry: false }))).toEqual({ had_pending_retry: 0 });
});

// 304 and 600 belong to no reported group, while 310 is listed individually.
it.each([
  [undefined, 'none'],
  [204, '2xx'],
  [304, 'none'],
  [310, '310'],
  [404, '4xx'],
  [428, '428'],
  [429, '429'],
  [503, '5xx'],
  [600, 'none'],
])('reports status %s as %s', (status, bucket) => expect(statusBucket(status)).toBe(bucket));
