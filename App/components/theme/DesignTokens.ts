/*
 * Gathers the theme's colours, spacing, typography and theme in one object.
 */
import { Theme } from './Theme';
import { Colors, Spacing } from './tokens';
import { getTypography, Typography } from './Typography';

export const DesignTokens = { Colors, Spacing, Typography, getTypography, Theme };
