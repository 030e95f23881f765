import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { getBuyItAgainCategoryBar } from '@/utils/filters/categoryFacet';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  items: NonNullable<ReturnType<typeof getBuyItAgainCategoryBar>>;
  itemOnPress: (code: string) => void;
}

/** The categories of what was bought: in one line, or all of them at once. */
export function BuyItAgainCategoryTagBar({ items, itemOnPress }: Props) {
  const [isUnfolded, setIsUnfolded] = useState(false);
  const Arrow = isUnfolded ? ArrowUp : ArrowDown;
  const tags = items.map(({ code = '', name = '', count = 0, selected }) => (
    <Touchable
      key={code}
      {...testID(TestIds.butItAgainButtonCategoryListItemTag)}
      role="radio"
      aria-checked={selected}
      disabled={selected}
      drawn={30}
      onPress={() => {
        setIsUnfolded(false);
        itemOnPress(String(code));
      }}
      style={[styles.tag, selected && styles.chosen]}
    >
      <Text style={styles.name}>{code === 'all' ? name : `${name} (${count})`}</Text>
    </Touchable>
  ));
  return (
    <View role="radiogroup" accessibilityLabel={I18n.t('buyItAgainCategoryBar.top')} style={styles.bar}>
      {isUnfolded ? (
        <View style={styles.all}>{tags}</View>
      ) : (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.line}>
          {tags}
        </ScrollView>
      )}
      <Touchable
        {...testID(TestIds.butItAgainButtonCategoryDetailOpen)}
        accessibilityLabel={I18n.t('buyItAgainCategoryBar.top')}
        aria-expanded={isUnfolded}
        onPress={() => setIsUnfolded(!isUnfolded)}
        style={styles.toggle}
      >
        <Arrow type="mid" color={palette.text} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-start', backgroundColor: palette.card },
  line: { alignItems: 'center', gap: 8, height: 48, paddingLeft: 16, paddingRight: 8 },
  all: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 9, paddingLeft: 16 },
  tag: { height: 30, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 15, backgroundColor: palette.fill },
  chosen: { backgroundColor: palette.accent },
  name: textStyles.tab,
  toggle: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
