import AvailableStores, { type AvailableStoresProps } from '@/components/delivery/AvailableStores';

/** Whether the product is available at the destination of the cart. */
export const ShowAvailableStore = ({ stockLevelStatus, isHD, isCC, isVP, isAvailable }: AvailableStoresProps) => (
  <AvailableStores stockLevelStatus={stockLevelStatus} isHD={isHD} isCC={isCC} isVP={isVP} isAvailable={isAvailable} />
);
