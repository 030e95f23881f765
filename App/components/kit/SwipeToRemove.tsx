import type { PropsWithChildren } from 'react';
import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { testID } from '@/utils/testIds';
import { closeOpenRow, SwipeRow } from './SwipeRow';
import { Touchable } from './Touchable';

interface Props {
  /** The name of the row's item, for the button's accessibility label. */
  name?: string;
  /** Test ID of the button. */
  id?: string;
  remove: () => void;
}

/** A row with a remove button that is revealed by a swipe to the left. */
export const SwipeToRemove = ({ name, id, remove, children }: PropsWithChildren<Props>) => (
  <SwipeRow
    actions={
      <Touchable
        {...testID(id)}
        accessibilityLabel={[I18n.t('remove'), name].filter(Boolean).join(', ')}
        onPress={() => {
          closeOpenRow();
          remove();
        }}
        style={styles.button}
      >
        <Text style={styles.label}>{I18n.t('remove')}</Text>
      </Touchable>
    }
  >
    {children}
  </SwipeRow>
);

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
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
