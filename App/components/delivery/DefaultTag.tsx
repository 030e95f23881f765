import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<TextStyle>;
}

/** Marks the default address or card. */
export const DefaultTag = ({ style, contentStyle }: Props) => (
  <View style={[styles.tag, style]}>
    <Text style={[styles.text, contentStyle]}>{I18n.t('default')}</Text>
  </View>
);

const styles = StyleSheet.create({
  tag: { alignSelf: 'flex-start', paddingHorizontal: 8, borderRadius: 10, backgroundColor: palette.brandTint },
  text: { ...textStyles.tag, lineHeight: 20, color: palette.brand },
});
