/*
 * Gives both tab bars and their icons the same two colours.
 */
import { palette, featureColors } from '@/components/theme';
export const TAB_COLORS = { active: palette.brand, inactive: featureColors.tabs.other };
