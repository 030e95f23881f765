import { Platform } from 'react-native';

/** The role of a slider. VoiceOver adjusts an element only if it has React Native's older role. */
export const sliderRole =
  Platform.OS === 'ios' ? ({ accessibilityRole: 'adjustable' } as const) : ({ role: 'slider' } as const);

/**
 * The role of a view that is read out as one image. Phones drop views that have nothing but a label, and VoiceOver
 * reads only accessible ones. On Android, `accessible` would separate the image from a button around it.
 */
export const imageRole = { role: 'img', collapsable: false, accessible: Platform.OS === 'ios' } as const;
