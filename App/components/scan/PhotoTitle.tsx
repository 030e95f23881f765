import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

const PNG = 'data:image/png;base64';

/** The header of what a photo has found, with that photo. */
export const PhotoTitle = ({ photo }: { photo?: string }) => (
  <View style={styles.title}>
    {!!photo && (
      <Image
        source={{ uri: photo.startsWith(PNG) ? photo : `${PNG},${photo}` }}
        resizeMode="cover"
        style={styles.photo}
      />
    )}
    <Text role="heading" style={styles.name}>
      {I18n.t('search.result')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  photo: { width: 28, height: 28, borderRadius: 14 },
  name: { ...textStyles.title, color: palette.onDark },
});
