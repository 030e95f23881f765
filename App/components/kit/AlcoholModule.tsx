import { Platform, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { Image } from './image';

/** The warning that the law requires wherever alcohol is sold: a Chinese sentence, then an English one. */
export default function AlcoholModule({ isPLP = false }: { isPLP?: boolean }) {
  const alcoholWarning = useSelector(({ base }: RootState) => base.buConfig?.ALCOHOL?.ALCOHOL_WARNING);
  const warning = typeof alcoholWarning === 'string' ? alcoholWarning : '';
  const [chinese = '', english] = warning.split('。');
  return (
    <View style={[styles.line, isPLP ? styles.list : styles.module]}>
      <Image
        source={isPLP ? Images.wineWarning : Images.wineWarningGrey}
        resizeMode="contain"
        style={isPLP ? styles.listIcon : styles.icon}
      />
      <Text style={[styles.text, isPLP && styles.listText]}>
        <Text style={styles.chinese}>{english === undefined ? warning : `${chinese}。`}</Text>
        {english}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 4 },
  list: { marginHorizontal: 15 },
  module: { flex: 1, margin: 10 },
  text: { ...textStyles.finePrint, flexShrink: 1, color: palette.text },
  listText: { fontSize: textStyles.caption.fontSize, lineHeight: textStyles.caption.lineHeight },
  // Other platforms fall back to the system's Chinese font.
  chinese: Platform.select({ ios: { fontFamily: 'PingFangHK-Regular' }, default: {} }),
  icon: { width: 12, height: 11, marginTop: 1 },
  listIcon: { width: 17, height: 13, marginTop: 2 },
});
