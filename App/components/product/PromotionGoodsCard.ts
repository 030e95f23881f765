import { promotionGoodsCard } from '@/components/kit/promotionGoodsCard';
import { GoodsCard } from './GoodsCard';

export const PromotionGoodsCard = promotionGoodsCard(GoodsCard);
