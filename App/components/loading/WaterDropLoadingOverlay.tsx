import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import { blackAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { LoadingAnimation } from './ListLoading';

interface Props extends ViewProps {
  /** Replaces the default style, a transparent layer over everything. */
  style?: StyleProp<ViewStyle>;
  /** Whether the layer blocks touches to the content below it. */
  block?: boolean;
  /** Style of the area in which the indicator is centred. */
  indicatorStyle?: StyleProp<ViewStyle>;
}

export const WaterDropLoadingOverlay = ({ style = styles.layer, block = false, indicatorStyle, ...props }: Props) => (
  <View
    accessible
    role="progressbar"
    accessibilityLabel={I18n.t('loading')}
    {...props}
    pointerEvents={block ? 'auto' : 'none'}
    style={style}
  >
    <View style={[styles.centre, indicatorStyle]}>
      <View style={styles.box}>
        <LoadingAnimation />
      </View>
    </View>
  </View>
);

/** The placeholder of a web view until its page has loaded. */
export function renderWaterDrop(grey = false, inline = true, indicatorStyle?: StyleProp<ViewStyle>) {
  if (!inline) return <WaterDropLoadingOverlay indicatorStyle={indicatorStyle} />;
  return (
    <View pointerEvents={grey ? 'auto' : 'none'} style={[styles.layer, styles.centre, grey && styles.grey]}>
      <LoadingAnimation />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
  grey: { backgroundColor: blackAlpha(0.5) },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: 70,
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: blackAlpha(0.6),
  },
});
