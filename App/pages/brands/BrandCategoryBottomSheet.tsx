/*
 * Lists categories below a fixed title and hands the tapped one to the caller. It neither
 * remembers a choice nor closes the sheet, so both are up to the callback.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

/**
 * Generic, so that the caller gets back its own type, including fields that the sheet doesn't use,
 * such as a code.
 */
interface Props<Category> {
  data: readonly Category[];
  /**
   * Tell the choice by `category`, since `index` doesn't give its position in `data`.
   */
  onClickBrandCategory: (category: Category, index: number) => void;
}

/** Content of the bottom sheet for choosing one of a brand's categories. */
export const BrandCategoryBottomSheet = <Category extends { name?: string }>({
  data,
  onClickBrandCategory,
}: Props<Category>) => (
  <View style={styles.sheet}>
    <Text role="heading" style={styles.title}>
      {I18n.t('brand.categories.title')}
    </Text>
    <ScrollView>
      {data.map((category, index) => (
        <Touchable
          {...testID(TestIds.btnBrandBrandcategorybottomsheetTouchableOpacity1)}
          key={index}
          // Always 0, whichever row it is.
          onPress={() => onClickBrandCategory(category, 0)}
          style={[styles.row, index > 0 && styles.divided]}
        >
          <Text style={textStyles.body}>{category.name}</Text>
        </Touchable>
      ))}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  sheet: { flex: 1, borderTopLeftRadius: 28, borderTopRightRadius: 28, backgroundColor: palette.card },
  title: { ...textStyles.heading, paddingVertical: 20, paddingHorizontal: 10 },
  row: { paddingVertical: 15, paddingHorizontal: 10 },
  divided: { borderTopWidth: 1, borderTopColor: palette.line },
});
