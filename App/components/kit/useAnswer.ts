import { useEffect, useEffectEvent, useRef } from 'react';
import { EventEmitter } from '@/utils/EventEmitter';
import { usePagedList } from './usePagedList';

interface Question<Answer> {
  /** What is asked about, such as a product's code. Nothing is asked without one, and a new one is a new question. */
  key?: string;
  ask: () => Promise<Answer>;
  /** When it changes, the same is asked again. The last answer stands until the next one comes. */
  again?: unknown;
  /** Everybody gets the same answer, so a guest who logs in keeps it. */
  isPublic?: boolean;
}

/**
 * A server's answer for one screen. The newest request counts, and one member's answer is never shown to another.
 *
 *     const { answer, state, refresh } = useAnswer({ key: code, ask: () => StoreApi.getStoreDetail(code) });
 *
 * After a failure `refresh` asks again, and so does any `NetErrorButton` that is pressed on the page. An answer that two
 * screens read belongs in the store.
 */
export function useAnswer<Answer>({ key, ask, again, isPublic }: Question<Answer>) {
  const { items, state, refresh, loadMore } = usePagedList<Answer, never>({
    key,
    isPublic,
    load: (_, end) =>
      void ask().then(
        (answer) => end({ items: [answer] }),
        () => end(),
      ),
  });
  // A list that is covered in a browser stops its effects, and starts them again when it is back in front.
  const asked = useRef<readonly unknown[]>([]);
  useEffect(() => {
    const question = [key, again, refresh];
    if (question.every((part, index) => part === asked.current[index])) return;
    asked.current = question;
    if (key !== undefined) refresh();
  }, [key, again, refresh]);
  const tryAgain = useEffectEvent(loadMore);
  useEffect(() => {
    const listener = () => tryAgain();
    EventEmitter.on('TriedAgain', listener);
    return () => EventEmitter.off('TriedAgain', listener);
  }, []);
  return { answer: items?.[0], state, refresh };
}
