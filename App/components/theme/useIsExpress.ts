import { createContext, useContext } from 'react';
import { useSelector } from 'react-redux';
import { isExpressNow } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';

/** Whether the surrounding page is an express page. Without a provider, the shopper's cart decides. */
export const ExpressPageContext = createContext<boolean | undefined>(undefined);

/** Whether the component is on an express page, which is yellow and links to other express pages. */
export function useIsExpress() {
  const isExpressPage = useContext(ExpressPageContext);
  return useSelector((state: RootState) => isExpressPage ?? isExpressNow(state));
}
