import { act, renderHook } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { type Page, usePagedList } from './usePagedList';

const signIn = (uid: string) => act(() => void store.dispatch(BaseActions.setProfileInfo({ uid })));

/** Renders a list whose items are letters. `answers` has a function for each request, which ends it. */
function open(isPublic = false) {
  const answers: ((letters?: string, next?: number) => void)[] = [];
  const { result, rerender } = renderHook(
    (key: string) => {
      const list = usePagedList<{ id: string }, number>({
        key,
        isPublic,
        idOf: ({ id }) => id,
        load(_, end) {
          const pageOf = (letters: string, next?: number): Page<{ id: string }, number> => ({
            items: letters.split('').map((id) => ({ id })),
            next,
          });
          answers.push((letters, next) => act(() => end(letters === undefined ? undefined : pageOf(letters, next))));
        },
      });
      const { refresh } = list;
      useEffect(refresh, [refresh]);
      return list;
    },
    { wrapper: App, initialProps: 'first' },
  );
  return {
    show: rerender,
    shown: () => result.current.items?.map(({ id }) => id).join(''),
    loadMore: () => act(() => result.current.loadMore()),
    asked: () => answers.length,
    answer: (at: number, ...page: [letters?: string, next?: number]) => answers[at]?.(...page),
  };
}

it('shows an item once even if it has moved to the next page, and adds no page to another list', () => {
  const list = open();
  list.answer(0, 'abc', 1);
  list.loadMore();
  list.show('second');
  expect(list.shown()).toBeUndefined();
  list.answer(1, 'cd');
  expect(list.shown()).toBeUndefined();
  list.answer(2, 'x');
  expect(list.shown()).toBe('x');
  list.show('first');
  expect(list.shown()).toBe('abcd');
});

it('requests a page only once if its answer has not been rendered yet', () => {
  const list = open();
  list.answer(0, 'a', 1);
  list.loadMore();
  act(() => {
    list.answer(1, 'b', 2);
    list.loadMore();
  });
  expect([list.shown(), list.asked()]).toEqual(['ab', 2]);
  list.loadMore();
  expect(list.asked()).toBe(3);
});

it("never shows one member's answer to another, unless it is public", () => {
  signIn('one');
  const [own, common] = [open(), open(true)];
  for (const list of [own, common]) {
    list.answer(0, 'a', 1);
    list.loadMore();
  }
  signIn('other');
  expect([own.shown(), common.shown()]).toEqual([undefined, 'a']);
  for (const list of [own, common]) list.answer(1, 'b');
  expect([own.shown(), common.shown()]).toEqual([undefined, 'ab']);
  own.answer(2, 'c');
  expect(own.shown()).toBe('c');
});
