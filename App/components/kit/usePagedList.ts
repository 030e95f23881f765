import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

export interface Page<Item, Next> {
  /** Omitted if the store keeps the list, so that it is not stored twice. */
  items?: readonly Item[];
  /** Passed to `load` for the next page. Without it, the list ends here. */
  next?: Next;
  /** The length of the whole list, if the server sends it. */
  total?: number;
}

interface Options<Item, Next> {
  /**
   * The subject of the list, such as a product or a month. Each key has its own pages, which are kept while another one
   * is shown.
   */
  key?: unknown;
  /**
   * Requests the first page, or the one that `next` of the last answer refers to. After a failure, call `resolve`
   * without a page.
   */
  load: (next: Next | undefined, resolve: (page?: Page<Item, Next>) => void) => void;
  /** An item that has moved to the next page meanwhile arrives twice; this id makes sure that it is shown once. */
  idOf?: (item: Item) => unknown;
  /** Shown until the first page has loaded. */
  initialItems?: readonly Item[];
  /** The list is the same for all shoppers, so a guest who logs in keeps it and their place in it. */
  isPublic?: boolean;
}

interface List<Item, Next> extends Page<Item, Next> {
  key: unknown;
  member?: string;
  state: 'loading' | 'failed' | 'loaded';
  /** The request whose answer is shown. */
  answeredRequest?: object;
}

/**
 * A list that is loaded page by page. Only the latest request counts, and a page is only added to the list it was
 * requested for. One member's list is discarded as soon as another member logs in.
 *
 *     const { items, state, refresh, loadMore } = usePagedList<Order, number>({
 *       key: month,
 *       load: (page = 0, resolve) =>
 *         void OrderApi.list(month, page).then(
 *           ({ orders }) => resolve({ items: orders, next: page + 1 }),
 *           () => resolve(),
 *         ),
 *       idOf: ({ code }) => code,
 *     });
 *     useEffect(refresh, [refresh]);
 *
 * With `useFocusEffect(refresh)`, it is reloaded on each visit. `loadMore` also retries after a failure.
 *
 * A `FlatList` requests more only once for each height of its content. With `flexGrow: 1`, a short page doesn't change
 * that height, so the next page is never requested.
 */
export function usePagedList<Item, Next>(options: Options<Item, Next>) {
  const { key, initialItems, isPublic } = options;
  const member = useSelector(({ base }: RootState) => (isPublic ? undefined : base.profileInfo?.uid));
  const [lists, setLists] = useState<readonly List<Item, Next>[]>([]);
  const latest = useRef({ ...options, member });
  useLayoutEffect(() => {
    latest.current = { ...options, member };
  });
  /** The latest request for each key. */
  const [requests] = useState(() => new Map<unknown, object>());

  const requestPage = useCallback(
    (next?: Next) => {
      const request = {};
      requests.set(key, request);
      const updateList = (getChanges: (old: List<Item, Next>) => Partial<List<Item, Next>>) =>
        setLists((all) => {
          const memberLists = all.filter((list) => list.member === member);
          const previousList = memberLists.find((list) => list.key === key) ?? { key, member, state: 'loading' };
          return [
            ...memberLists.filter((list) => list !== previousList),
            { ...previousList, ...getChanges(previousList) },
          ];
        });
      updateList(() => ({ state: 'loading' }));
      latest.current.load(next, (page) => {
        const { idOf = (item: Item) => item, member: present } = latest.current;
        if (requests.get(key) !== request || present !== member) return;
        updateList(({ items = [], total }) => {
          if (!page) return { next, state: 'failed', answeredRequest: request };
          const all = [...(next === undefined ? [] : items), ...(page.items ?? [])];
          const itemsById = new Map(all.map((item) => [idOf(item), item]));
          return {
            items: [...itemsById.values()],
            next: page.next,
            total: page.total ?? total,
            state: 'loaded',
            answeredRequest: request,
          };
        });
      });
    },
    [key, member, requests],
  );
  const refresh = useCallback(() => requestPage(), [requestPage]);

  const currentList = lists.find((list) => list.key === key && list.member === member);
  const { items = initialItems, next, total, state = 'loading', answeredRequest } = currentList ?? {};
  const hasMore = next !== undefined || state === 'failed';
  const loadMore = () => {
    // Until the latest answer has been rendered, `next` is outdated, and the same page would be requested again.
    if (hasMore && requests.get(key) === answeredRequest) requestPage(next);
  };
  return { items, total, state, hasMore, refresh, loadMore };
}
