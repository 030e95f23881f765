/*
 * Gives a screen its own filter panel and renders nothing until a condition arrives. `show` on the
 * controller passes the condition through the watcher into state, which mounts one of two lazily
 * loaded panels. When that panel has slid out, `onHidden` clears the state and settles the
 * promise.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { lazyComponent } from '@/components/kit/lazyComponent';
import AppStore from '@/store/AppStore';
import ItemFilterActions, { CURRENT_LIST_CACHE_KEY } from '@/store/filters/slice';
import type { ItemFilterResult } from '@/utils/filters/itemFilterResult';
import type { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { setFocusedPanel, Visible } from './controller';

interface Props {
  noCategoryFilter?: boolean;
  noBrandFilter?: boolean;
  /** "buy-it-again" only offers product types. */
  page?: string;
  /** Number of products in the list of past purchases. */
  hasProduct?: number;
}

const NoComponent = () => null;
/**
 * Nothing is drawn while a panel's code is loading or if that fails.
 */
const lazyOptions = { name: 'item filter', Waiting: NoComponent, Failed: NoComponent };
const ItemFilter = lazyComponent(() => import('./ItemFilter'), lazyOptions);
const BuyItAgainFilter = lazyComponent(() => import('./BuyItAgainFilter'), lazyOptions);

/** The filter panel over a list, closed until `useItemFilterController` opens it. */
export function ItemFilterPanel({ page, hasProduct, ...hidden }: Props) {
  const [controller] = useState(() => new Visible());
  const [condition, setCondition] = useState<ConditionOfItemFilter>();
  useEffect(() => {
    controller.setWatch(setCondition);
    // Rejects a promise that is still pending, so that its caller is not left waiting after the
    // screen has gone.
    return () => controller.hide();
  }, [controller]);
  // The returned cleanup only clears the focused panel if it is still this one, so another screen
  // may register before this one is blurred.
  useFocusEffect(useCallback(() => setFocusedPanel(controller), [controller]));

  const isBuyItAgain = page === 'buy-it-again';
  // The product types of past purchases are of no use to other lists.
  useEffect(
    () =>
      isBuyItAgain
        ? () => void AppStore.dispatch(ItemFilterActions.clearCurrFilter(CURRENT_LIST_CACHE_KEY))
        : undefined,
    [isBuyItAgain],
  );

  if (!condition) return null;
  // Clearing the condition unmounts the panel, so the next opening reads the store afresh. Without
  // a result, `hide` rejects; an empty `{}` still resolves.
  const onHidden = (result?: ItemFilterResult) => {
    setCondition(undefined);
    controller.hide(result);
  };
  return isBuyItAgain ? (
    <BuyItAgainFilter hasProduct={hasProduct} {...{ condition, onHidden }} />
  ) : (
    <ItemFilter {...hidden} {...{ condition, onHidden }} />
  );
}
