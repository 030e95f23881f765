import type { ComponentProps } from 'react';
import { ExpressProductCard } from '@/components/product/ExpressProductCard';

/** A seller's product. Shoppers can ask to be notified when a sold-out one is back. */
export const SellerCenterProduct = ({ config, ...props }: ComponentProps<typeof ExpressProductCard>) => (
  <ExpressProductCard {...props} config={{ hideNotifyMe: false, showsSeveralOffers: false, ...config }} />
);
