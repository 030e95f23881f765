/*
 * Wraps a page in a full-size greyscale view while a feature flag is on.
 */
import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';
import { FeatureFlags } from '@/config/FeatureFlags';

/** Renders its children in greyscale, for days of mourning. */
export const GrayView = ({ style, ...props }: ViewProps) => (
  <View {...props} style={[{ width: '100%', height: '100%', filter: 'grayscale(1)' }, style]} />
);

/**
 * With the flag off, the children are returned without a wrapper, so `style` has no effect then.
 */
export const GrayViewFilter = ({ children, ...props }: PropsWithChildren<Pick<ViewProps, 'style'>>) =>
  FeatureFlags.enableGrayscaleScreen() ? <GrayView {...props}>{children}</GrayView> : children;
