import type { ComponentType } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { AlertView } from '@/components/kit/Alert';
import { lazily } from '@/components/kit/lazily';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

const looks = {
  name: 'screen',
  Waiting: () => <ActivityIndicator color={palette.brand} style={styles.centre} />,
  Failed: ({ retry }: { retry: () => void }) => (
    <AlertView says={I18n.t('screenFailed')} style={styles.centre}>
      <Text style={styles.text}>{I18n.t('screenFailed')}</Text>
      <Pressable role="button" onPress={retry} style={styles.button}>
        <Text style={styles.buttonText}>{I18n.t('tryAgain')}</Text>
      </Pressable>
    </AlertView>
  ),
};

/** A screen whose code is loaded when it is first opened. */
export const screen = <Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  Waiting: ComponentType = looks.Waiting,
) => lazily(load, { ...looks, Waiting });

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: palette.card },
  text: { ...textStyles.body, textAlign: 'center' },
  button: {
    marginTop: 16,
    paddingVertical: 12,
    paddingHorizontal: 28,
    borderRadius: 24,
    backgroundColor: palette.brand,
  },
  buttonText: textStyles.button,
});
