export const TAB_COLORS = { active: '#3F5AB5', inactive: '#868096' };
