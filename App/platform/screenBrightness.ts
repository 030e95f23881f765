import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';

interface BrightnessModule {
  getBrightnessAsync(): Promise<number>;
  setBrightnessAsync(level: number): Promise<void>;
  restoreSystemBrightnessAsync(): Promise<void>;
}
const screen = () => requireNativeModule<BrightnessModule>('ExpoBrightness');

let before = 1;

/** The screen's brightness from 0 to 1; each call may fail. */
export const ScreenBrightness = {
  getBrightness: async () => (before = await screen().getBrightnessAsync()),
  setBrightness: async (level: number) => screen().setBrightnessAsync(level),
  /** Gives the brightness back to the system. iOS does not take it back, so there it becomes what was last read. */
  resetBrightness: async () =>
    Platform.OS === 'android' ? screen().restoreSystemBrightnessAsync() : screen().setBrightnessAsync(before),
};
