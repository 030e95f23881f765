import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { CoverableLayer } from '@/components/popup/Overlays';
import { blackAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { testID } from '@/utils/testIds';

interface Props {
  align: 'center' | 'flex-end';
  /** The test ID of the backdrop, which closes the overlay. */
  groundId?: string;
  onClose: () => void;
}

/** An overlay within a screen, with a dark backdrop. */
export function ScreenOverlay({ align, groundId, onClose, children }: PropsWithChildren<Props>) {
  useCloseOnBack(onClose);
  return (
    <CoverableLayer takesFocus style={styles.over}>
      <Touchable
        {...testID(groundId)}
        accessibilityLabel={I18n.t('close')}
        pressedOpacity={1}
        onPress={onClose}
        style={styles.ground}
      />
      <View pointerEvents="box-none" style={[styles.body, { justifyContent: align }]}>
        {children}
      </View>
    </CoverableLayer>
  );
}

const styles = StyleSheet.create({
  over: { position: 'absolute', inset: 0, zIndex: 1, outlineStyle: 'solid', outlineWidth: 0 },
  ground: { position: 'absolute', inset: 0, backgroundColor: blackAlpha(0.5) },
  body: { flex: 1, alignItems: 'center' },
});
