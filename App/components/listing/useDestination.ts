import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { inLanguage, LANG } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { stockLocationParams } from '@/utils/listing/stockLocationParams';
import { useGracePeriod } from './useGracePeriod';

const hasCart = ({ cart: { currentCart } }: RootState) => Boolean(currentCart.code ?? currentCart.guid);

/**
 * Identifies what a list's products depend on: the delivery place and method affect the stock, and the language the
 * names.
 */
function selectDestination({ cart: { currentCart }, goods, base }: RootState) {
  const { storeNumber, district } = stockLocationParams(currentCart);
  const lang = inLanguage(LANG, base.session?.lang);
  return [lang, goods.timesEmptied, currentCart.deliveryMode?.code, storeNumber ?? district].join('/');
}

/**
 * Changes when the cart's delivery place has changed and the screen is focused: its products then have to be reloaded.
 * If the app was opened with a URL there is no cart yet, and this is undefined for as long as it is worth waiting for
 * one.
 */
export function useDestination() {
  const isFocused = useIsFocused();
  const currentDestination = useSelector(selectDestination);
  const isWaiting = useGracePeriod(!useSelector(hasCart));
  const [destination, setDestination] = useState(isWaiting ? undefined : currentDestination);
  if (isFocused && !isWaiting && destination !== currentDestination) setDestination(currentDestination);
  return destination;
}
