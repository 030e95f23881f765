import { palette, special } from '@/components/theme';
export const TAB_COLORS = { active: palette.brand, inactive: special.tabs.other };
