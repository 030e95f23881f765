import { StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { PolyfillNativeFeedback } from '@/components/kit/PolyfillNativeFeedback';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  name?: string;
  iconUrl?: string;
  onPress: () => void;
}

/** One of the small categories, with its picture. */
export const RenderCategory = ({ name, iconUrl, onPress }: Props) => (
  <PolyfillNativeFeedback
    {...testID(TestIds.viewSubCategoryItem)}
    accessibilityLabel={name}
    onPress={onPress}
    style={styles.tile}
  >
    <Image
      source={
        iconUrl
          ? { uri: iconUrl }
          : I18n.currentLanguage() === 'en'
            ? Images.unavailableProductImageEN
            : Images.unavailableProductImageZT
      }
      resizeMode="contain"
      style={styles.picture}
    />
    <Text {...testID(TestIds.txtSubCategoryItem)} numberOfLines={3} style={styles.name}>
      {name}
    </Text>
  </PolyfillNativeFeedback>
);

const styles = StyleSheet.create({
  tile: { width: '100%', maxWidth: 100, height: 134, alignItems: 'center' },
  picture: { width: 72, height: 72 },
  name: {
    ...font('Roboto-Regular'),
    marginTop: 8,
    fontSize: 13,
    lineHeight: 17,
    textAlign: 'center',
    color: Colors.lridium,
  },
});
