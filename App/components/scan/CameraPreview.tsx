import type { Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { LiveCamera, type CameraHandle, type CameraProps } from '@/platform/camera';
import type { useCameraAccess } from './useCameraAccess';

interface Props extends Pick<CameraProps, 'isTorchOn' | 'onReady' | 'onCode'> {
  ref?: Ref<CameraHandle>;
  camera: ReturnType<typeof useCameraAccess>;
}

/** The camera image or, if there is none, the reason and a button to solve the problem. */
export function CameraPreview({ camera: { isOn, access, setAccess, allow }, ...props }: Props) {
  const isMissing = access === 'missing';
  return (
    <View style={styles.ground}>
      {isOn && <LiveCamera {...props} onFailed={setAccess} />}
      {(isMissing || access === 'refused') && (
        <View style={styles.notice}>
          <Text style={styles.text}>{I18n.t(isMissing ? 'scan.noCamera' : 'scan.cameraRefused')}</Text>
          <Touchable onPress={isMissing ? () => setAccess('granted') : allow} style={styles.button}>
            <Text style={textStyles.button}>{I18n.t(isMissing ? 'tryAgain' : 'scan.allowCamera')}</Text>
          </Touchable>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, backgroundColor: featureColors.black },
  notice: { flex: 1, alignItems: 'center', paddingTop: 48, paddingHorizontal: 32, gap: 20 },
  text: { ...textStyles.bodyLarge, textAlign: 'center', color: palette.onDark },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 28,
    borderRadius: 22,
    backgroundColor: palette.brand,
  },
});
