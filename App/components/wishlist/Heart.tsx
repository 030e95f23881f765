import { View, type StyleProp, type ViewStyle } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { IconSet } from '@/components/icons/IconSet';
import { requireLogin } from '@/components/kit/requireLogin';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { currentRoute } from '@/navigation/NavigationService';
import type { Product } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { getProductLabel } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';

export interface HeartProps {
  data?: Product;
  /** Used when `data` has no code. */
  itemCode?: string | number;
  /** Opens the screen's `AddToModalForm`. */
  setShowModal: (show: boolean) => void;
  /** Passes the product's code to that sheet. */
  setItemCode?: (code: string) => void;
  setCurrentItem?: (product: Product | undefined) => void;
  itemListData?: { item_list_id?: string; item_list_name?: string };
  itemIndex?: string;
  searchType?: string;
  logFrom?: 'mylist' | 'buyitagain' | 'recentlyview' | 'notifyme';
  /** The kind of screen, for returning after a login. */
  cameFrom?: string;
  style?: StyleProp<ViewStyle>;
  heartStyle?: StyleProp<ViewStyle>;
}

/** The names of the lists in analytics. */
const LISTS = {
  mylist: 'mylist_suggested',
  buyitagain: 'buyitagain',
  recentlyview: 'recentlyview',
  notifyme: 'notifyme',
} as const;
const ORIGINS: Readonly<Record<string, string | undefined>> = {
  PromotionBrand: 'BrandProductListPage',
  ProductDetailPage: 'ProductDetailPage',
};

const codeOf = ({ data, itemCode = '' }: HeartProps) =>
  stripBpPrefix(String(data?.deafultVariantCode ?? data?.code ?? itemCode));
/** Parameters that any screen may have. */
const screenParams = () => (currentRoute()?.params ?? {}) as { searchType?: string; itemCode?: string };

function reportTap(heart: HeartProps) {
  const { data, itemIndex = '0', itemListData, logFrom, searchType = screenParams().searchType } = heart;
  if (!data) return;
  const listName = logFrom && LISTS[logFrom];
  const { item_list_id, item_list_name } = itemListData ?? { item_list_id: listName, item_list_name: listName };
  FAEventLogger.sendAddToWishEventLog({ ...data, itemIndex }, item_list_id, item_list_name);
  if (!searchType) return;
  const receiptProduct = searchType.includes('receipt') ? data.products?.[0] : undefined;
  FAEventLogger.sendScanSearchAddToWishListEventLog(receiptProduct ?? data, searchType);
}

function handlePress(heart: HeartProps) {
  const { data, setShowModal, setItemCode, setCurrentItem, cameFrom = '' } = heart;
  const openListPicker = () => {
    reportTap(heart);
    setShowModal(true);
    if (!setItemCode) return;
    setItemCode(codeOf(heart));
    setCurrentItem?.(data);
  };
  requireLogin(openListPicker, {
    itemCode: screenParams().itemCode ?? codeOf(heart),
    cameFrom: ORIGINS[cameFrom] ?? 'Others',
  });
}

// Lists render a heart for each product, so all of them share one icon, and the login is checked only on a tap.
const icon = <IconSet.IHeartEmpty type="max" color={palette.line} />;

/** Adds a product to a wishlist: a member picks the list, a guest logs in first. */
export const Heart = (heart: HeartProps) => (
  <Touchable
    {...testID(TestIds.btnPdpWishlist)}
    accessibilityLabel={[I18n.t('accessibility_add_to_wishlist_button'), heart.data && getProductLabel(heart.data)]
      .filter(Boolean)
      .join(', ')}
    hitSlop={20}
    onPress={() => handlePress(heart)}
    style={heart.style}
  >
    {heart.heartStyle ? <View style={heart.heartStyle}>{icon}</View> : icon}
  </Touchable>
);
