import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import AlcoholModule from '@/components/kit/AlcoholModule';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';
import { NewCategoryBar, type PictureBarProps } from './NewCategoryBar';

interface Props extends PictureBarProps {
  promotionName?: string;
  promotionDesc?: string;
  /** Whether to show the warning that the law requires on lists with alcohol. */
  showWarning?: boolean;
  filter?: ReactNode;
}

/** Shown above the products of a category that has subcategories. */
export default function CategoryBar({ promotionName, promotionDesc, showWarning, filter, ...bar }: Props) {
  return (
    <>
      {(!!promotionName || !!promotionDesc) && (
        <View style={styles.promotion}>
          {!!promotionName && (
            <Text {...testID(TestIds.txtCategoryTitle1)} style={styles.name}>
              {promotionName}
            </Text>
          )}
          {!!promotionDesc && (
            <Text {...testID(TestIds.txtCategoryTitle2)} style={styles.description}>
              {promotionDesc}
            </Text>
          )}
        </View>
      )}
      {bar.categories.length > 0 && <NewCategoryBar {...bar} />}
      {showWarning && <AlcoholModule isPLP />}
      {filter}
    </>
  );
}

const styles = StyleSheet.create({
  promotion: { gap: 4, padding: 16, backgroundColor: palette.card },
  name: { ...textStyles.heading, color: palette.brand },
  description: textStyles.body,
});
