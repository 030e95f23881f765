import { createContext, type ReactNode } from 'react';
import type { ProductDetailParams } from '@/navigation/params';

/** The props of a product page beside a list, where it has no route of its own. */
export interface EmbeddedPdpProps {
  embedPdpParams?: ProductDetailParams;
  route?: { params: ProductDetailParams };
  onEmbedClose?: () => void;
  onEmbedProductChange?: (params: ProductDetailParams) => void;
}
/** Renders the product page. That is a screen, so it is provided by the route table. */
export const ProductPage = createContext<(props: EmbeddedPdpProps) => ReactNode>(() => null);
