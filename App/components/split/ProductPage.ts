import { createContext, type ReactNode } from 'react';
import type { ProductDetailParams } from '@/navigation/params';

/** Properties of a product page beside a list, where it has no route of its own. */
export interface EmbeddedPdpProps {
  embedPdpParams?: ProductDetailParams;
  route?: { params: ProductDetailParams };
  onEmbedClose?: () => void;
  onEmbedProductChange?: (params: ProductDetailParams) => void;
}
/** Draws the page, which is a screen and comes from the route table. */
export const ProductPage = createContext<(props: EmbeddedPdpProps) => ReactNode>(() => null);
