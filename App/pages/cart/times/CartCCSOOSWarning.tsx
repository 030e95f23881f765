/*
 * Shows a bar with the number of fully removed cart entries, and above it a tip that can be
 * dismissed for good. The number comes from the store, while the tip's visibility is decided by a
 * flag in device storage, read once on mount. Pressing the bar logs an analytics event and then
 * calls the parent's onPress; pressing the tip's button affects the tip alone.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { fullyRemovedEntries } from './removed';

/**
 * Any stored value counts as dismissed, so renaming this key would bring the tip back for everyone
 * who has hidden it.
 */
const DISMISSED_KEY = 'hideTooltipForever';

/**
 * Starts hidden and appears once storage has answered null, so a shopper who dismissed the tip
 * doesn't see it flash. A failed read leaves it hidden.
 */
function useTip() {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    // Cleared on unmount, so a late answer from storage sets no state.
    let isWanted = true;
    DeviceStore.getItem(DISMISSED_KEY).then(
      (value) => isWanted && setIsShown(value === null),
      () => {},
    );
    return () => {
      isWanted = false;
    };
  }, []);
  // The state changes first, so the tip goes at once without waiting for the write.
  const hide = () => {
    setIsShown(false);
    void DeviceStore.setItem(DISMISSED_KEY, 'true');
  };
  return { isShown, hide };
}

/** Warning about removed products at the bottom of the page, visible at any scroll position. */
export function CartCCSOOSWarning({ onPress }: { onPress: () => void }) {
  const count = useSelector(({ cart }: RootState) => fullyRemovedEntries(cart.currentCart.removedEntries).length);
  const { isShown, hide } = useTip();
  // Must stay below the hooks, which have to run in the same order on each render, also when the
  // count is 0.
  if (!count) return null;
  const openAdjustment = () => {
    UxcamEvents.adjustCartEvent(false);
    onPress();
  };
  return (
    <View style={styles.foot}>
      {isShown && (
        <View style={styles.ground}>
          <View style={styles.tip}>
            <Text style={styles.text}>{I18n.t('ccs.tooltips.text')}</Text>
            <Touchable
              {...testID(TestIds.btnCcscartlistCartccsooswarningTouchableOpacity1)}
              visibleSize={20}
              onPress={hide}
              style={styles.known}
            >
              <Text style={styles.label}>{I18n.t('ccs.tooltips.btn')}</Text>
            </Touchable>
          </View>
        </View>
      )}
      <Touchable
        {...testID(TestIds.btnCcscartlistCartccsooswarningPressable2)}
        onPress={openAdjustment}
        style={styles.bar}
      >
        <Text
          {...testID(TestIds.btnCcscartlistCartccsooswarningTouchableOpacity3)}
          style={styles.count}
        >{`${count} ${I18n.t('ccs.oos.warning')}`}</Text>
        <View {...testID(TestIds.btnCcscartlistCartccsooswarningTouchableOpacity4)}>
          <ArrowUp type="mid" color={palette.warning} />
        </View>
      </Touchable>
    </View>
  );
}

/**
 * The colours of foot and ground sit on the outer views, and the centred column on the views
 * inside them.
 */
const styles = StyleSheet.create({
  foot: { backgroundColor: palette.accentTint },
  ground: { backgroundColor: palette.dark },
  tip: {
    ...centeredColumn,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  text: { ...textStyles.body, flex: 1, color: palette.onDark },
  known: { padding: 4 },
  label: { ...textStyles.label, color: palette.accent },
  bar: {
    ...centeredColumn,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  count: { ...textStyles.label, color: palette.warning },
});
