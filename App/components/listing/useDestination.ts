import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { inLanguage, LANG } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { stockPlace } from '@/utils/listing/stockPlace';
import { useGrace } from './useGrace';

const hasCart = ({ cart: { currentCart } }: RootState) => Boolean(currentCart.code ?? currentCart.guid);

/**
 * Another destination of the cart has other products in stock, also when it is only known a little later. In another
 * language they have other names.
 */
function selectDestination({ cart: { currentCart }, goods, base }: RootState) {
  const { storeNumber, district } = stockPlace(currentCart);
  const lang = inLanguage(LANG, base.session?.lang);
  return [lang, goods.timesEmptied, currentCart.deliveryMode?.code, storeNumber ?? district].join('/');
}

/**
 * Changes when the cart goes elsewhere, once the screen is in front: its products then have to be asked for again. Where an
 * address has opened the app there is no cart yet, and nothing to go by as long as it is worth waiting for one.
 */
export function useDestination() {
  const isFocused = useIsFocused();
  const wanted = useSelector(selectDestination);
  const isWaiting = useGrace(!useSelector(hasCart));
  const [destination, setDestination] = useState(isWaiting ? undefined : wanted);
  if (isFocused && !isWaiting && destination !== wanted) setDestination(wanted);
  return destination;
}
