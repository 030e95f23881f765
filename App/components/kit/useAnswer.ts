import { useEffect, useRef } from 'react';
import { useIsOffline } from '@/store/base/useIsOffline';
import { EventEmitter } from '@/utils/EventEmitter';
import { usePagedList } from './usePagedList';

interface Question<Answer> {
  /**
   * The subject of the request, such as a product's code. Without a key, nothing is requested; a new key starts a new
   * request.
   */
  key?: string;
  request: () => Promise<Answer>;
  /** Repeats the request when it changes. The previous answer is kept until the new one has arrived. */
  refreshKey?: unknown;
  /** The answer is the same for all shoppers, so a guest who logs in keeps it. */
  isPublic?: boolean;
}

/**
 * A server's answer for one screen. Only the latest request counts, and one member's answer is never shown to another.
 *
 *     const { answer, state, refresh } = useAnswer({ key: code, request: () => StoreApi.getStoreDetail(code) });
 *
 * After a failure, `refresh` retries, and so does any `NetErrorButton` that is pressed on the page, or the return of a
 * lost connection. An answer that two screens read belongs in the store.
 */
export function useAnswer<Answer>({ key, request, refreshKey, isPublic }: Question<Answer>) {
  const { items, state, refresh, loadMore } = usePagedList<Answer, never>({
    key,
    isPublic,
    load: (_, resolve) =>
      void request().then(
        (answer) => resolve({ items: [answer] }),
        () => resolve(),
      ),
  });
  // In browsers, the effects of a covered list are stopped, and run again when it is visible.
  const requestedKey = useRef<readonly unknown[]>([]);
  useEffect(() => {
    const question = [key, refreshKey, refresh];
    if (question.every((part, index) => part === requestedKey.current[index])) return;
    requestedKey.current = question;
    if (key !== undefined) refresh();
  }, [key, refreshKey, refresh]);
  // Not with `useEffectEvent`: inside `memo`, React 19.2 never replaces the first render's function.
  const retry = useRef(loadMore);
  useEffect(() => {
    retry.current = loadMore;
    EventEmitter.on('TriedAgain', loadMore);
    return () => EventEmitter.off('TriedAgain', loadMore);
  });
  const isOffline = useIsOffline();
  useEffect(() => {
    if (!isOffline) retry.current();
  }, [isOffline]);
  return { answer: items?.[0], state, refresh };
}
