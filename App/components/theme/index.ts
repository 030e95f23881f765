export { AnimatedImages } from './AnimatedImages';
export { Colors } from './Colors';
export { DesignTokens } from './DesignTokens';
export { getScaleWidth, SCALE_MAX_WIDTH, scaleByDeviceWidth, scalePx } from './DeviceScale';
export { font, FontFile, Fonts } from './Fonts';
export { DynamicStyle, layoutStyle, Metrics } from './Metrics';
export { border, flex, margin, padding, StyleHelpers } from './StyleHelpers';
export { Theme } from './Theme';
export { getTypography, Typography } from './Typography';
