import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ProductImage } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { CartEntry } from '@/services/cart/records';
import { mediaUrl } from '@/utils/cart/products';
import { TitleBar } from '../TitleBar';

interface Props {
  title?: string;
  icon?: ReactNode;
  postIcon?: ReactNode;
  goodsList?: readonly CartEntry[];
  count?: number;
  /** The products are donated to the food bank. */
  isFA?: boolean;
  shouldApplyCCSLayout?: boolean;
  wrapStyle?: StyleProp<ViewStyle>;
  cncTitleStyle?: StyleProp<ViewStyle>;
}

/** Thumbnails of the products in one delivery. */
export function CheckoutProductList({
  title,
  icon,
  postIcon,
  goodsList,
  count = 0,
  isFA,
  shouldApplyCCSLayout,
  wrapStyle,
  cncTitleStyle,
}: Props) {
  const isExpressDelivery = useIsExpress();
  const navigation = useAppNavigation();
  if (!goodsList)
    return (
      <View aria-hidden style={[styles.strip, wrapStyle]}>
        {[0, 1, 2].map((picture) => (
          <Shimmer key={picture} width={PICTURE_SIZE} height={PICTURE_SIZE} />
        ))}
      </View>
    );
  const openProductList = () => navigation.singlePush('ProductListDetail', { goodsList, isFA, isExpressDelivery });
  return (
    <View style={wrapStyle}>
      <TitleBar
        title={title}
        icon={icon}
        postIcon={postIcon}
        color={palette.text}
        fontSize={textStyles.subheading.fontSize}
        link={`${I18n.t('checkout$.viewDetails')} ${count > 0 ? `(${count})` : ''}`}
        onPress={openProductList}
        shouldApplyCCSLayout={shouldApplyCCSLayout}
        style={cncTitleStyle}
      />
      <ScrollView horizontal tabIndex={0} showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {goodsList.map(({ product, entryNumber }) => (
          <ProductImage
            key={`${product?.code}-${entryNumber}`}
            uri={mediaUrl(product?.images?.find(({ format }) => format === 'thumbnail')?.url)}
            accessibilityLabel={product?.name}
            style={styles.picture}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const PICTURE_SIZE = 70;
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: 8, paddingBottom: 12 },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 8 },
});
