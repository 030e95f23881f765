import { type BarcodeScanningResult, Camera, CameraView } from 'expo-camera';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { setRequestingPermission } from '../permissions/DevicePermissions';
import { barcodeTypeOf, barcodeTypes, type CameraProps, type Code } from './types';

export type * from './types';

/** Android reports American product codes (UPC-A) as a separate type. */
const scannerSettings = { barcodeTypes: [...Object.values(barcodeTypes).map(([name]) => name), 'upc_a' as const] };

/**
 * Newer iPhones only focus on what is at least 15 to 25 cm away, but a barcode only fills the frame from closer by. This
 * doubles its size: the package raises the camera's highest zoom, usually 189, to this power.
 */
const CLOSE_UP = Platform.OS === 'ios' ? 0.13 : 0;

/** Phones drop the leading zero of 13-digit codes, and without it no product is found. */
function codeOf({ data, type: kind }: Pick<BarcodeScanningResult, 'data' | 'type'>): Code {
  const type = barcodeTypeOf(kind === 'upc_a' ? 'ean13' : kind);
  return { value: type === 'ean-13' ? data.padStart(13, '0') : data, type };
}

/** Live preview of the rear camera, which is on while this is mounted. */
export function LiveCamera({ ref, isTorchOn, onReady, onCode, onFailed }: CameraProps) {
  const camera = useRef<CameraView>(null);
  const [isReady, setReady] = useState(false);
  useImperativeHandle(ref, () => ({
    async takePhoto() {
      const photo = await camera.current?.takePictureAsync();
      if (!photo) throw new Error('The camera is off');
      return photo.uri;
    },
  }));
  const end = useEffectEvent(() => onReady?.(false));
  useEffect(() => () => end(), []);
  return (
    <CameraView
      ref={camera}
      facing="back"
      // iPhones reset the torch and the zoom while the camera starts.
      enableTorch={isTorchOn && isReady}
      zoom={onCode && isReady ? CLOSE_UP : 0}
      // If the camera closes during this animation, Android leaves the whole app white.
      animateShutter={false}
      barcodeScannerSettings={onCode && scannerSettings}
      onBarcodeScanned={onCode && ((read) => onCode(codeOf(read)))}
      onCameraReady={() => {
        setReady(true);
        onReady?.(true);
      }}
      onMountError={() => onFailed('missing')}
      style={StyleSheet.absoluteFill}
    />
  );
}

export const mayUseCamera = async () => (await Camera.getCameraPermissionsAsync()).granted;

/** Shows the system's permission dialog, which only appears until the shopper has refused. */
export async function askForCameraPermission() {
  // Each request puts an Android app into the background for a moment, even if the permission is already granted.
  if (await mayUseCamera()) return true;
  setRequestingPermission(true);
  try {
    return (await Camera.requestCameraPermissionsAsync()).granted;
  } finally {
    setRequestingPermission(false);
  }
}
