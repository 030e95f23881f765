import AvailableStores, { type AvailableStoresProps } from '@/components/delivery/AvailableStores';

/** Whether the page's product is available where the cart goes. */
export const ShowAvailableStore = ({ stockLevelStatus, isHD, isCC, isVP, isAvailable }: AvailableStoresProps) => (
  <AvailableStores stockLevelStatus={stockLevelStatus} isHD={isHD} isCC={isCC} isVP={isVP} isAvailable={isAvailable} />
);
