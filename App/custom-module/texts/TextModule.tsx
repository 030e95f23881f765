import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import type { ModuleItem } from '@/services/home/records';
import { toTimestamp } from '@/utils/dates/clock';
import { getLocalized } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import { ScrollVertical } from './ScrollVertical';

/** If one date is empty, the other one is ignored as well. */
function isCurrent({ startDate, endDate }: ModuleItem) {
  if (startDate === '' || endDate === '') return true;
  const now = Date.now();
  return toTimestamp(startDate ?? null) < now && now < toTimestamp(endDate ?? null);
}

/** News of the shop, one line at a time. */
export default function TextModule({ config, lang }: Pick<CustomModuleProps, 'config' | 'lang'>) {
  const { fontScale } = useWindowDimensions();
  const lines = config.itemList.flatMap((item) => {
    const content = getLocalized(item.text, lang);
    return content && isCurrent(item) ? { content, link: getLocalized(item.targetConfigV2, lang) } : [];
  });
  // When a line expires or others arrive, the ticker starts again with the first one.
  const text = JSON.stringify(lines.map(({ content }) => content));
  const [position, setPosition] = useState({ text, index: 0 });
  const visibleLine = lines[position.text === text ? position.index : 0];
  if (!visibleLine) return null;
  return (
    <Touchable
      accessibilityLabel={visibleLine.content}
      visibleSize={32}
      onPress={() => visibleLine.link && config.handle(visibleLine.link)}
      style={styles.pill}
    >
      <ScrollVertical
        key={text}
        data={lines}
        scrollHeight={textStyles.caption.lineHeight * fontScale}
        duration={1000}
        textStyle={styles.text}
        onChange={(index) => setPosition({ text, index })}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    marginVertical: 16,
    marginHorizontal: 10,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: palette.card,
    boxShadow: `0 1px 4px ${blackAlpha(0.15)}`,
  },
  text: { ...textStyles.caption, color: palette.text },
});
