/*
 * Draws a row of equally wide tabs and reports taps on those that are not active. The component
 * holds no state: the parent passes the active key and has to pass a new one after `onTabChange`,
 * otherwise the line stays under the old tab. The two lists use the same keys and differ only in
 * the label of their second tab.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

export interface Tab<Key extends string = string> {
  key: Key;
  /** The last part of the translation key. */
  value: string;
}

/** The tabs for stamps: those that can be redeemed now, and all others. */
export const EStampStatus: readonly Tab<'ACTIVE' | 'EXPIRED'>[] = [
  { key: 'ACTIVE', value: 'Available' },
  { key: 'EXPIRED', value: 'expired' },
];
/** The same tabs for coupons. */
export const ECouponStatus: readonly Tab<'ACTIVE' | 'EXPIRED'>[] = [
  { key: 'ACTIVE', value: 'Available' },
  { key: 'EXPIRED', value: 'usedOrExpired' },
];

/**
 * `Key` is inferred from the props: with `ECouponStatus` it is 'ACTIVE' | 'EXPIRED', so the
 * handler receives that union instead of a plain string.
 */
interface Props<Key extends string> {
  tabData: readonly Tab<Key>[];
  activeTab: Key;
  /**
   * Not called for a tap on the active tab, so a handler doesn't have to check for that.
   */
  onTabChange: (key: Key) => void;
  /** Shown after the name, for example a count. */
  tabPill?: (tab: Tab<Key>) => ReactNode;
}

/** Tabs on a blue header. */
export const TabBar = <Key extends string>({ tabData, activeTab, onTabChange, tabPill }: Props<Key>) => (
  <View role="tablist" style={[styles.tabs, { marginHorizontal: 16 + useColumnMargin() }]}>
    {tabData.map((tab) => (
      <Touchable
        {...testID(TestIds.btnCommonTab)}
        key={tab.key}
        role="tab"
        aria-selected={tab.key === activeTab}
        pressedOpacity={1}
        onPress={() => tab.key !== activeTab && onTabChange(tab.key)}
        style={styles.tab}
      >
        <View style={styles.name}>
          <Text maxFontSizeMultiplier={1.4} style={styles.text}>
            {I18n.textOf(`vip.${tab.value}`)}
          </Text>
          {tabPill?.(tab)}
        </View>
        <View style={[styles.line, tab.key === activeTab && styles.chosen]} />
      </Touchable>
    ))}
  </View>
);

/**
 * `line` is also rendered under inactive tabs, without a colour, so that the names don't shift
 * when the selection changes.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: 16 },
  tab: { flex: 1, minHeight: 44, justifyContent: 'flex-end', gap: 6 },
  name: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  text: { ...textStyles.label, color: palette.onDark },
  line: { height: 4, borderRadius: 8 },
  chosen: { backgroundColor: palette.accent },
});
