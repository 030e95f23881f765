import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CategoryNode, HotBrand } from '@/services/category/records';
import { BetweenList } from './BetweenList';
import { getCMSParamsToLink } from './cmsLinks';

export interface Cover {
  url?: string;
  /** The link to open, as JSON. */
  value?: string;
}
/** A cell between the products that is not a product. */
export type NonProductCellData =
  | ({ _type: 'cover'; id?: string } & Cover)
  | { _type: 'categories'; categories: readonly CategoryNode[] }
  | { _type: 'brands'; brands: readonly HotBrand[] }
  | { _type: 'heading'; content: ReactNode }
  | { _type: 'blank' };

export type ChangeCategory = (categoryCode: string, level: number, iconUrl?: string) => void;

interface CategoryProps {
  categories: readonly CategoryNode[];
  onChangeCategory?: ChangeCategory;
  style?: StyleProp<ViewStyle>;
}
export const GoodsListCategory = ({ categories, onChangeCategory, style }: CategoryProps) => (
  <View style={[styles.block, style]}>
    <Text role="heading" style={styles.title}>
      {I18n.t('goodsList.others')}
    </Text>
    {categories.slice(0, 3).map(({ categoryCode = '', name, iconUrl }) => (
      <Touchable
        key={categoryCode}
        onPress={() => onChangeCategory?.(categoryCode, 1, iconUrl)}
        style={[styles.tile, styles.category]}
      >
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <ArrowForWard thin type="min" color={palette.text} />
      </Touchable>
    ))}
  </View>
);

interface BrandProps {
  brands: readonly HotBrand[];
  style?: StyleProp<ViewStyle>;
}
export function GoodsListBrand({ brands, style }: BrandProps) {
  const navigation = useAppNavigation();
  return (
    <View style={[styles.block, style]}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsList.brands')}
      </Text>
      <BetweenList
        data={brands.slice(0, 6)}
        rowGap={7}
        renderItem={({ item: { name, url, brandCode } }) => (
          <Touchable
            accessibilityLabel={name}
            onPress={() => navigation.push('PromotionBrand', { brandCode: brandCode ?? '', name })}
            style={styles.tile}
          >
            <Image source={{ uri: url }} resizeMode="contain" style={styles.logo} />
          </Touchable>
        )}
      />
    </View>
  );
}

interface Props {
  cell: NonProductCellData;
  onChangeCategory?: ChangeCategory;
}
export function NonProductCell({ cell, onChangeCategory }: Props) {
  if (cell._type === 'categories')
    return <GoodsListCategory categories={cell.categories} onChangeCategory={onChangeCategory} />;
  if (cell._type === 'brands') return <GoodsListBrand brands={cell.brands} />;
  if (cell._type === 'heading') return cell.content;
  if (cell._type === 'blank') return null;
  return (
    <Touchable onPress={() => getCMSParamsToLink(cell.value)} style={styles.cover}>
      <Image source={{ uri: cell.url }} style={styles.picture} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  block: { flex: 1, gap: 7 },
  title: { ...textStyles.subheading, color: palette.brand },
  tile: { borderWidth: 1, borderColor: featureColors.listing.tile, borderRadius: 10, backgroundColor: palette.card },
  category: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 53, paddingHorizontal: 12 },
  name: { ...textStyles.body, flex: 1, lineHeight: 18 },
  logo: { width: '100%', height: 48 },
  cover: { flex: 1, minHeight: 230, borderRadius: 12, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
