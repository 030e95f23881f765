import { Platform } from 'react-native';

/** The role of a slider. VoiceOver adjusts an element only if it has React Native's older role. */
export const sliderRole =
  Platform.OS === 'ios' ? ({ accessibilityRole: 'adjustable' } as const) : ({ role: 'slider' } as const);
