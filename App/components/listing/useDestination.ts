import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { stockPlace } from '@/utils/listing/stockPlace';

/** Another destination of the cart has other products in stock, also when it is only known a little later. */
function selectDestination({ cart: { currentCart }, goods }: RootState) {
  const { storeNumber, district } = stockPlace(currentCart);
  return [goods.timesEmptied, currentCart.deliveryMode?.code, storeNumber ?? district].join('/');
}

/** Changes when the cart goes elsewhere, once the screen is in front: its products then have to be asked for anew. */
export function useDestination() {
  const isFocused = useIsFocused();
  const wanted = useSelector(selectDestination);
  const [destination, setDestination] = useState(wanted);
  if (isFocused && destination !== wanted) setDestination(wanted);
  return destination;
}
