import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { ProductPlaceholder } from '@/components/product/row/ProductPlaceholder';
import { ProductCardRow } from '@/components/product/row/ProductRow';
import { palette, featureColors, textStyles } from '@/components/theme';
import type { Product } from '@/services/product/records';
import { testID } from '@/utils/testIds';
import { carouselBox } from './CarouselHeader';

const CARD = { width: 138, minHeight: 298, imageSize: 122 };

interface Props {
  title?: string;
  /** Shown before the title. */
  logo?: ReactNode;
  /** Opens the whole list; its link has this test ID and label. */
  onOpen?: () => void;
  openID?: string;
  label?: string;
  /** Tabs between the title and the products, and the selected one. Each tab starts with its first product. */
  tabs?: ReactNode;
  tab?: number;
  /** Undefined while they are loading. */
  products?: readonly Product[];
  nothing?: ReactNode;
  /** Requests them again; only set if they failed to load. */
  onRetry?: () => void;
  itemListData?: ItemListRef;
  nexoReferrerData?: Recommendation;
}

/** Products of a brand, a topic or a tab in one row, below its name. */
export function TitledProductRow({
  title,
  logo,
  onOpen,
  openID,
  label,
  tabs,
  tab,
  products,
  nothing,
  onRetry,
  ...place
}: Props) {
  return (
    <View style={carouselBox}>
      {(!!title || onOpen) && (
        <Touchable
          {...testID(openID)}
          role={onOpen ? 'link' : 'presentation'}
          disabled={!onOpen}
          onPress={onOpen}
          style={styles.header}
        >
          {logo}
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {onOpen && !!label && <Text style={textStyles.link}>{label}</Text>}
          {onOpen && <ArrowRight type="min" color={featureColors.home.arrow} />}
        </Touchable>
      )}
      {tabs}
      {!products && (onRetry ? <NetErrorButton onPress={onRetry} isBelow /> : <ProductPlaceholder card={CARD} />)}
      {products &&
        (products.length > 0 ? <ProductCardRow key={tab} {...place} products={products} card={CARD} /> : nothing)}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingLeft: 12, paddingVertical: 4 },
  title: { ...textStyles.subheading, flex: 1, color: palette.brand },
});
