import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n, type TextKey } from '@/i18n';

const Action = ({ text }: { text: TextKey }) => <Text style={styles.action}>{I18n.t(text)}</Text>;

const DELAY = 3000;
/** Confirms a change of the stock alarms, with a link to their list. `goal` is the toast's key for that link. */
const showChange = (text: TextKey, position: number, goal: string) =>
  Toast.show(
    I18n.t(text),
    { duration: 2000, delay: DELAY, position },
    { navigation: goal },
    undefined,
    undefined,
    <Action text="stockAlarm.goToList" />,
  );
export const showAlreadyAddedToWishListToast = (position: number, goal: string) =>
  showChange('stockAlarm.alreadyAddedToAlarm', position, goal);
export const showStockAlertRemovedToast = (position: number, goal: string) =>
  showChange('stockAlarm.removedFromAlarm', position, goal);

interface Navigation {
  navigate: (name: 'WishList', params: { defaultType: string }) => void;
}
const FRESH = 1000;

/** Confirms a stock alarm that was set a moment ago, perhaps after a login. */
export function useToastAlarm(showToastTime: number | undefined, navigation: Navigation) {
  useEffect(() => {
    if (showToastTime === undefined || Date.now() - showToastTime >= FRESH) return;
    const customAction = () => navigation.navigate('WishList', { defaultType: 'notifyMe' });
    Toast.show(
      I18n.t('stockAlarm.addedToAlarm'),
      { duration: 2000, position: Toast.positions.CENTER, customAction },
      undefined,
      undefined,
      undefined,
      <Action text="wishlist.gotoList" />,
    );
  }, [showToastTime, navigation]);
}

const styles = StyleSheet.create({
  action: { ...textStyles.body, textDecorationLine: 'underline', color: palette.accent },
});
