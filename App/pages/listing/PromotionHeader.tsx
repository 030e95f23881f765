import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { font } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

/** What an offer is about, above its products. */
export const PromotionHeader = ({ description, picture }: { description?: string; picture?: string }) =>
  description || picture ? (
    <View style={styles.box}>
      {!!picture && <Image source={{ uri: picture }} resizeMode="contain" style={styles.picture} />}
      {!!description && (
        <Text {...testID(TestIds.txtCategoryTitle2)} style={styles.text}>
          {description}
        </Text>
      )}
    </View>
  ) : null;

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, backgroundColor: 'white' },
  picture: { width: 48, height: 48 },
  text: { ...font('Roboto-Regular'), flex: 1, fontSize: 14, lineHeight: 20, color: '#3E3E3E' },
});
