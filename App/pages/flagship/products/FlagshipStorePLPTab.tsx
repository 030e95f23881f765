import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { I18n } from '@/i18n';
import type { StoreCategory } from '@/services/flagship/storeProducts';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { FlagshipStoreCcAlert } from './FlagshipStoreCcAlert';
import { FlagshipStorePrimaryProductList } from './FlagshipStorePrimaryProductList';
import { FlagshipStoreSecondaryProductList, type StoreListProps } from './FlagshipStoreSecondaryProductList';
import type { StoreCategories } from './useStoreCategories';

/** From this level on, a category is shown as a single list. */
const LISTED = 2;
/** This store sells wine, and is a single list on all levels. */
const ONE_LIST = 'dizederorado';

/** Whether a category is a single list whose page doesn't need the subcategories. */
export const isPlainList = (storeCode: string, level: number) => level >= LISTED && storeCode !== ONE_LIST;

interface Props extends Omit<StoreListProps, 'titleName' | 'itemListData'> {
  name?: string;
  level: number;
  subcategories: StoreCategories;
  openCategory: (category: StoreCategory, depth: number) => void;
  /** Whether the list's title has scrolled away. */
  isScrolled: boolean;
}

/** The products of a store, by subcategory or, if there are none, as a single list. */
export function FlagshipStorePLPTab({ name, level, subcategories, openCategory, isScrolled, ...list }: Props) {
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const titleName = name || I18n.t('flagshipStore.allProduct');
  const title = `Flagship_${titleName}`;
  const itemListData = useMemo(() => ({ item_list_id: title, item_list_name: title }), [title]);
  if (isCollected) return <FlagshipStoreCcAlert />;

  const props = { ...list, titleName, itemListData };
  if (isPlainList(list.storeCode, level)) return <FlagshipStoreSecondaryProductList {...props} />;
  const { answer, hasFailed, refresh } = subcategories;
  if (!answer)
    return hasFailed ? (
      <NetErrorButton onPress={refresh} />
    ) : (
      <ProductGridSkeleton paddingTop={60} columnCount={list.numColumns} />
    );
  if (list.storeCode === ONE_LIST)
    return <FlagshipStoreSecondaryProductList {...props} categoryCode={list.categoryCode ?? answer.first} />;
  return answer.categories.length > 0 ? (
    <FlagshipStorePrimaryProductList {...props} {...{ isScrolled, openCategory }} categories={answer.categories} />
  ) : (
    <FlagshipStoreSecondaryProductList {...props} />
  );
}
