import type { Product } from './catalogue';
import { luck } from './deals';

export function reviewSummary({ code }: Product) {
  const count = Math.floor(luck(code, 'reviews') ** 3 * 80);
  return { count, average: count ? Math.round((3.6 + luck(code, 'rating') * 1.3) * 10) / 10 : 0 };
}
