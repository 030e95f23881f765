export { default as DetailRecommendation } from '../DetailRecommendation';
export { default as DetailBrand } from './DetailBrand';
export { default as DetailCategory } from './DetailCategory';
export { default as DetailLevelThreeProductRecommendation } from './DetailLevelThreeProductRecommendation';
export { default as DetailRecommendationCard } from './DetailRecommendationCard';
