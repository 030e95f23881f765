import { useRef, type PropsWithChildren } from 'react';
import { StyleSheet, Text } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { testID } from '@/utils/testIds';

let opened: SwipeableMethods | null = null;

interface Props {
  /** What the row holds: its button is read out before it. */
  name?: string;
  /** What tests call its button. */
  id?: string;
  remove: () => void;
}

/** A row that is swiped to the left to remove it. One row is open at a time. */
export function SwipeToRemove({ name, id, remove, children }: PropsWithChildren<Props>) {
  const row = useRef<SwipeableMethods>(null);
  const closeOthers = () => {
    if (opened !== row.current) opened?.close();
    opened = row.current;
  };
  const button = () => (
    <Touchable
      {...testID(id)}
      accessibilityLabel={[I18n.t('remove'), name].filter(Boolean).join(', ')}
      // A keyboard cannot swipe: the row opens when its button is reached.
      onFocus={() => row.current?.openRight()}
      onPress={() => {
        row.current?.close();
        remove();
      }}
      style={styles.button}
    >
      <Text style={styles.label}>{I18n.t('remove')}</Text>
    </Touchable>
  );
  return (
    <Swipeable
      ref={row}
      friction={2}
      overshootRight={false}
      onSwipeableWillOpen={closeOthers}
      renderRightActions={button}
    >
      {children}
    </Swipeable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 88,
    marginRight: 16,
    marginVertical: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: palette.alert,
  },
  label: textStyles.button,
});
