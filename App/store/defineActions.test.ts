import { expect, it } from 'vitest';
import { defineActions, upperSnake } from './defineActions';

const { creators, types, reducerOf } = defineActions({
  setCMSNotificationEnable: (enabled: boolean) => ({ enabled }),
  getK7Title: (title: string, onSuccess?: () => void) => ({ title, onSuccess }),
  resetPatchToCCE: () => ({}),
});

it('derives the same action types at compile time and at run time', () => {
  // Doesn't compile if a derived type differs from the string below.
  const expected = {
    SET_CMS_NOTIFICATION_ENABLE: 'SET_CMS_NOTIFICATION_ENABLE',
    GET_K7_TITLE: 'GET_K7_TITLE',
    RESET_PATCH_TO_CCE: 'RESET_PATCH_TO_CCE',
    MEMBER_LEFT: 'MEMBER_LEFT',
  } satisfies typeof types;
  expect(types).toEqual(expected);
  expect(upperSnake('getCmsResponseSuccess')).toBe('GET_CMS_RESPONSE_SUCCESS');
});

it('handles its own actions and ignores all others', () => {
  const reducer = reducerOf(
    { enabled: false, count: 1 },
    {
      SET_CMS_NOTIFICATION_ENABLE: (state, { enabled }) => ({ ...state, enabled }),
    },
  );
  const first = reducer(undefined, { type: 'OTHER' });
  expect(reducer(first, creators.getK7Title('x'))).toBe(first);
  expect(reducer(first, creators.setCMSNotificationEnable(true))).toEqual({ enabled: true, count: 1 });
});
