import { useRef } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { formatCartBadge } from '@/components/stepper/cartBadge';
import { I18n } from '@/i18n';
import { cartPage } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';

/** Another press within this time (ms) is ignored. */
export const GLASS_CART_PRESS_DEBOUNCE_MS = 600;

/** The cart button for a screen with a glass-style header. */
export function useGlassCartButton() {
  const navigation = useAppNavigation();
  const page = useSelector(cartPage);
  const count = useSelector(({ cart }: RootState) => cart.currentCart.totalUnitCount);
  const lastPress = useRef(-Infinity);
  return {
    id: 'cart',
    label: I18n.t('myCartTab'),
    symbol: 'cart',
    badge: formatCartBadge(count),
    onPress() {
      const now = performance.now();
      if (now - lastPress.current < GLASS_CART_PRESS_DEBOUNCE_MS) return;
      lastPress.current = now;
      navigation.push(page);
    },
  };
}
