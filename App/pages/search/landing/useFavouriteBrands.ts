import { useEffect, useState } from 'react';
import AppStore from '@/store/AppStore';
import { type Favourites, loadFavouriteBrands } from '@/store/promotions/favouriteBrands';

async function loadBrands(): Promise<Favourites | undefined> {
  const { buConfig, isLogin } = AppStore.getState().base;
  if (buConfig?.NEXO?.SEARCH_FAVOURITE_CATEGORY_ENABLE === false) return undefined;
  const favourites = await loadFavouriteBrands();
  return favourites && !isLogin ? { ...favourites, customer: '-1' } : favourites;
}

/**
 * The brands that the shopper buys most, or else those that all shoppers do. If they fail to load, nothing is shown,
 * not even an error.
 */
export function useFavouriteBrands() {
  const [favourites, setFavourites] = useState<Favourites>();
  useEffect(() => {
    loadBrands().then(setFavourites, () => undefined);
  }, []);
  return favourites;
}
