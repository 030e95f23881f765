import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The products of the list, to show how many there are. */
  info?: readonly unknown[];
  title: string;
  /** The content type of the page with the whole list, and its code. */
  contentType?: string;
  code?: string;
  /** Opens the page, as an alternative to `contentType` and `code`. */
  open?: () => void;
  isViewAll?: boolean;
}

/** The title of a list, which opens the whole list. */
export default function CategoryHeader({ info = [], title, contentType, code, open, isViewAll = true }: Props) {
  if (!title) return null;
  return (
    <Touchable
      {...testID(TestIds.btnProductdetailIndexPressable1)}
      role="link"
      visibleSize={24}
      onPress={open ?? (() => handleModuleLink({ params: { contentType, value: code || title }, title }))}
      style={styles.row}
    >
      <Text {...testID(TestIds.txtCategoryTitle)} style={styles.title}>
        {title}
      </Text>
      <View {...testID(TestIds.viewCategoryViewAll)}>
        {isViewAll ? (
          <Text style={styles.all}>{`${I18n.t('viewAll')} (${info.length})`}</Text>
        ) : (
          <Image
            {...testID(TestIds.btnProductdetailDetailbrandTouchableOpacity1)}
            source={Images.rightIcon}
            color={palette.text}
            resizeMode="contain"
            style={styles.arrow}
          />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 24,
    paddingHorizontal: 15,
  },
  title: { ...textStyles.heading, flexShrink: 1 },
  all: textStyles.link,
  arrow: { width: 16, height: 16 },
});
