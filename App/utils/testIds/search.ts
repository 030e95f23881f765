export const searchTestIds = ['btnSearchComponentsBranddirectbannerPressable1'] as const;
