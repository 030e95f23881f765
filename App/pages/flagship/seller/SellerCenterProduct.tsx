import type { ComponentProps } from 'react';
import { ExpressProductCard } from '@/components/product/ExpressProductCard';

/** A seller's product. What is sold out can be waited for. */
export const SellerCenterProduct = ({ config, ...props }: ComponentProps<typeof ExpressProductCard>) => (
  <ExpressProductCard {...props} config={{ hideNotifyMe: false, ...config }} />
);
