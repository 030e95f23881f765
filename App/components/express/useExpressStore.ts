import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { expressStore } from '@/store/cart/selectors';

/** The store whose products a page lists. It does not change while the page is covered, or the shopper is leaving. */
export function useExpressStore() {
  const isFocused = useIsFocused();
  const currentStore = useSelector(expressStore);
  const [store, setStore] = useState(currentStore);
  if (isFocused && currentStore && currentStore !== store) setStore(currentStore);
  return store;
}
