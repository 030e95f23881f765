import type { IndexSwiper } from '@/components/guide';

let Swiper: typeof IndexSwiper | undefined;

/** The welcome takes more code than all the rest of the start, and nearly every start does without it. */
export async function loadWelcome() {
  const guide = await import('@/components/guide');
  Swiper = guide.IndexSwiper;
}

export const Welcome = ({ onStarShopping }: { onStarShopping: () => void }) =>
  Swiper && <Swiper onStarShopping={onStarShopping} />;
