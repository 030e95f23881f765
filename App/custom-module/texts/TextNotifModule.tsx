import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { scaleByDeviceWidth, textStyles } from '@/components/theme';
import { getLocalized } from '@/utils/home/moduleConfig';
import { withLanguageParams } from '../products/links';
import type { CustomModuleProps } from '../props';

/** A centred line of text. */
export default function TextNotifModule({ config, lang }: CustomModuleProps) {
  const text = getLocalized(config.title, lang);
  if (!text) return null;
  const fontSize = Math.round(scaleByDeviceWidth(textStyles.link.fontSize));
  const line = <Text style={[styles.line, { fontSize, lineHeight: fontSize * 1.4 }]}>{text}</Text>;
  const link = getLocalized(config.targetConfigV2, lang);
  if (!link?.params) return line;
  const title = typeof link.title === 'string' ? link.title : getLocalized(link.title, lang);
  return (
    <Touchable onPress={() => config.handle(withLanguageParams(link, lang, title ? { title } : undefined))}>
      {line}
    </Touchable>
  );
}

const styles = StyleSheet.create({ line: { ...textStyles.link, padding: 10, textAlign: 'center' } });
