import { memo, useEffect, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

export const TAP_SECTION_HEIGHT = 51;
/** Pages add this to the position of the "bought together" section, so it is subtracted here. */
export const BOUGHT_TOGETHER_OFFSET = 600;
const MAX_LENGTH = 35;
const COLUMNS = 4;

export interface SectionTab {
  name: string;
  /** The section's scroll position in the page. */
  index: number;
}

interface Props {
  tabIndex: readonly SectionTab[];
  activeIndex?: number;
  onTabPress: (position: number, offset: number) => void;
}

const shortenName = (name: string) => (name.length > MAX_LENGTH ? `${name.slice(0, MAX_LENGTH - 3)}...` : name);

/** Tabs that lead to the sections of a long page. */
export const TapSectionHeader = memo(({ tabIndex, activeIndex = 0, onTabPress }: Props) => {
  const width = usePaneWidth();
  const tabWidth = width / Math.min(COLUMNS, Math.max(1, tabIndex.length));
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  // Keeps the previous and the next tab visible, too.
  useEffect(() => row.current?.scrollTo({ x: (activeIndex - 1) * tabWidth }), [activeIndex, tabWidth]);
  const offsetOf = ({ name, index }: SectionTab) =>
    name === I18n.t('pdp.frequentlyBuyTogetherTopic') ? index - BOUGHT_TOGETHER_OFFSET : index;
  return (
    <View style={styles.bar}>
      <ScrollView ref={row} horizontal showsHorizontalScrollIndicator={false} role="tablist">
        {tabIndex.map((tab, position) => {
          const isActive = position === activeIndex;
          return (
            <View key={tab.name} {...testID(TestIds.viewPdpHeaderTab)} style={{ width: tabWidth }}>
              <Touchable
                {...testID(TestIds.btnProductdetailDetailtapsectionheaderPressable2)}
                role="tab"
                aria-selected={isActive}
                onPress={() => onTabPress(position, offsetOf(tab))}
                style={[styles.tab, isActive && styles.active]}
              >
                <Text
                  numberOfLines={2}
                  maxFontSizeMultiplier={1.2}
                  style={[styles.name, isActive && styles.activeName]}
                >
                  {shortenName(tab.name)}
                </Text>
              </Touchable>
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { height: TAP_SECTION_HEIGHT, backgroundColor: palette.card, boxShadow: `0 2px 4px ${blackAlpha(0.08)}` },
  tab: {
    height: TAP_SECTION_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  active: { borderBottomColor: palette.brand },
  // Android ignores `maxFontSizeMultiplier` for line heights, so the second line would be cut off.
  name: { ...textStyles.tab, lineHeight: undefined, textAlign: 'center', color: palette.quietText },
  activeName: { color: palette.brand },
});
