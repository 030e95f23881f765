import { Component, useEffect, useState, type ComponentType, type PropsWithChildren } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';

/** Keeps the rest of the app usable when a screen breaks or its code does not arrive, and offers another try. */
class ScreenBoundary extends Component<PropsWithChildren<{ onRetry: () => void }>, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, 'screen');
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <View role="alert" style={styles.centre}>
        <Text style={styles.text}>{I18n.t('screenFailed')}</Text>
        <Pressable role="button" onPress={this.props.onRetry} style={styles.button}>
          <Text style={styles.buttonText}>{I18n.t('tryAgain')}</Text>
        </Pressable>
      </View>
    );
  }
}

/**
 * A screen whose code is loaded when it is first opened; in the browser that is a file of its own. React's own `lazy`
 * would hold back a page that has arrived for another 300 ms.
 */
export function screen<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  let Page: ComponentType<Props> | undefined;

  function Loader(props: Props) {
    const [outcome, setOutcome] = useState<{ error?: unknown }>({});
    useEffect(() => {
      if (Page) return undefined;
      let wanted = true;
      const settle = (next: typeof outcome) => wanted && setOutcome(next);
      load().then(
        (module) => {
          Page = module.default;
          settle({});
        },
        (error: unknown) => settle({ error }),
      );
      return () => void (wanted = false);
    }, []);
    if ('error' in outcome) throw outcome.error;
    return Page ? <Page {...props} /> : <ActivityIndicator color={Colors.ceruleanBlue} style={styles.centre} />;
  }

  return function Screen(props: Props) {
    const [tries, setTries] = useState(0);
    return (
      <ScreenBoundary key={tries} onRetry={() => setTries(tries + 1)}>
        <Loader {...props} />
      </ScreenBoundary>
    );
  };
}

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: Colors.white },
  text: { ...font('Roboto-Regular'), fontSize: 15, textAlign: 'center', color: Colors.lridium },
  button: {
    marginTop: 16,
    paddingVertical: 12,
    paddingHorizontal: 28,
    borderRadius: 24,
    backgroundColor: Colors.ceruleanBlue,
  },
  buttonText: { ...font('Roboto-Medium'), fontSize: 16, color: Colors.white },
});
