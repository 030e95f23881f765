import { createPromotionGoodsCard } from '@/components/kit/createPromotionGoodsCard';
import { GoodsCard } from './GoodsCard';

export const PromotionGoodsCard = createPromotionGoodsCard(GoodsCard);
