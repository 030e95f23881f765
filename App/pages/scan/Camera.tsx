/*
 * Shows the camera preview with an example picture over it, and below it the buttons for upload,
 * photo and torch. The mode selects pictures and texts, and whether the upload button opens the
 * photo chooser directly or first a sheet that also offers documents. The image search hook takes
 * or chooses the picture; its promises tell this component whether that worked, and only then is
 * the sheet closed or the torch turned off.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { setSelectionLog } from '@/analytics/client/FAClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { CameraBackgroundBlur } from '@/components/scan/CameraBackgroundBlur';
import { CameraPreview } from '@/components/scan/CameraPreview';
import { fadeOutStyles } from '@/components/scan/fadeOutStyles';
import { ScanControls } from '@/components/scan/ScanControls';
import { ScanHint } from '@/components/scan/ScanHint';
import { TorchButton } from '@/components/scan/TorchButton';
import { useCameraAccess } from '@/components/scan/useCameraAccess';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CameraHandle } from '@/platform/camera';
import { AnimatedView } from '@/platform/motion';
import { TestIds, testID } from '@/utils/testIds';
import { ReceiptUploadSheet } from './ReceiptUploadSheet';
import { useImageSearch, type Mode } from './useImageSearch';

/** The size of the example receipt in a window of this width. */
function receiptSize(windowWidth: number) {
  // The width stops growing at a window of 480, which gives 305 x 475. A window of 390 gives 390 -
  // 175 = 215, and a height of 215 * 39 / 25 = 335.4, rounded down to 335.
  const width = Math.min(windowWidth, 480) - 175;
  return { width, height: Math.floor(width / (25 / 39)) };
}

/**
 * What differs between the modes. An empty `frame` passes nothing on, so the blurred background
 * uses its own defaults, while a product gets no opacity and no edge.
 */
const modeSettings = {
  product: {
    example: Images.product_example,
    frame: { opacity: 0, edgeWidth: 0 },
    upload: Images.album2,
    title: 'scan.productWarming',
    text: 'scan.productMsg',
  },
  receipt: {
    example: Images.receipt_example,
    frame: {},
    upload: Images.upload,
    title: 'scan.receiptWarming',
    text: 'scan.receiptMsg',
  },
} as const;

/** Takes a photo of a product or a receipt, or lets the shopper choose one, and searches with it. */
export function Camera({ mode }: { mode: Mode }) {
  const access = useCameraAccess();
  const { width } = useWindowDimensions();
  const camera = useRef<CameraHandle>(null);
  // Set by the preview. Until then, the photo button is disabled and pale.
  const [isReady, setReady] = useState(false);
  const [isTorchOn, setTorch] = useState(false);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const { takePhoto, choosePhoto, chooseFile } = useImageSearch(mode);
  const currentMode = modeSettings[mode];

  // Sends a tap to both analytics services, before the action itself starts, so a choice that is
  // cancelled later is reported too.
  const reportTap = (send: () => void, name: string) => {
    send();
    setSelectionLog(name);
  };
  // Used by the upload button for products and by the sheet for receipts. If no photo was chosen,
  // the sheet stays open for another choice. For products it is closed anyway, so closing it
  // changes nothing.
  const upload = async () => {
    reportTap(UxcamEvents.ScanUploadPhotoEvent, 'scan_upload_photo');
    if (await choosePhoto()) setSheetOpen(false);
  };
  return (
    <View style={styles.view}>
      <CameraPreview ref={camera} camera={access} isTorchOn={isTorchOn} onReady={setReady} />
      {access.isOn && (
        <CameraBackgroundBlur
          {...currentMode.frame}
          exampleImage={
            <AnimatedView style={[styles.example, fadeOutStyles.example]}>
              <Image
                source={currentMode.example}
                resizeMode="contain"
                style={[styles.picture, mode === 'product' ? styles.product : receiptSize(width)]}
              />
            </AnimatedView>
          }
        />
      )}
      <ScanControls>
        {access.isOn && !isSheetOpen && <ScanHint title={I18n.t(currentMode.title)} text={I18n.t(currentMode.text)} />}
        <View style={styles.buttons}>
          <Touchable
            {...testID(TestIds.btnScanComponentsCameraviewTouchableOpacity1)}
            accessibilityLabel={I18n.t('scan.uploadPhoto')}
            onPress={() => (mode === 'receipt' ? setSheetOpen(true) : void upload())}
          >
            <Image source={currentMode.upload} style={styles.small} />
          </Touchable>
          <Touchable
            {...testID(TestIds.btnScanComponentsCameraviewTouchableOpacity2)}
            accessibilityLabel={I18n.t('scan.takePhoto')}
            disabled={!isReady}
            onPress={() => {
              reportTap(UxcamEvents.ScanTakePhotoEvent, 'scan_take_photo');
              // The torch stays on if no photo was taken, so that the shopper can try again in the
              // same light.
              void takePhoto(camera.current).then((isTaken) => isTaken && setTorch(false));
            }}
            style={!isReady && styles.off}
          >
            <Image source={Images.captureBtn} style={styles.large} />
          </Touchable>
          <TorchButton
            id={TestIds.btnScanComponentsCameraviewTouchableOpacity3}
            isOn={isTorchOn}
            change={(isOn) => {
              // Sent for turning the torch off as well as on.
              reportTap(UxcamEvents.ScanOpenTouchEvent, 'scan_open_touch');
              setTorch(isOn);
            }}
          />
        </View>
      </ScanControls>
      {isSheetOpen && (
        <ReceiptUploadSheet
          choosePhoto={() => void upload()}
          chooseDocument={() => {
            reportTap(UxcamEvents.ScanUploadDocumentEvent, 'scan_upload_document');
            // Like a photo, a document closes the sheet only if one was really chosen.
            void chooseFile().then((isChosen) => isChosen && setSheetOpen(false));
          }}
          close={() => setSheetOpen(false)}
        />
      )}
    </View>
  );
}

/**
 * The sizes of the example pictures are upper limits: `maxWidth` and `maxHeight` shrink them in a
 * small window, and the resize mode `contain` keeps them undistorted. The row of buttons is 390
 * wide in the same way, or as wide as its parent if that is narrower.
 */
const styles = StyleSheet.create({
  view: { flex: 1, overflow: 'hidden' },
  example: { maxWidth: '100%', maxHeight: '100%', alignItems: 'center', justifyContent: 'center' },
  picture: { maxWidth: '100%', maxHeight: '100%' },
  product: { width: 300, height: 336 },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    flexShrink: 1,
    width: 390,
    maxWidth: '100%',
  },
  small: { width: 56, height: 56 },
  large: { width: 72, height: 72 },
  off: { opacity: 0.4 },
});
