export const flagshipTestIds = [
  'btnFlagshipstoreComponentsFlagshipcustomsectioncarouselPressable1',
  'btnFlagshipstoreComponentsFlagshipsquarebannercarouselPressable1',
  'btnFlagshipstoreComponentsFlagshipstoreavenuestoreitemPressable1',
  'btnFlagshipstoreComponentsFlagshipstoreccalertTouchableOpacity1',
  'btnFlagshipstoreComponentsFlagshipstoremaininfoPressable1',
  'btnFlagshipstoreComponentsFlagshipstoremaininfoPressable2',
  'btnFlagshipstoreComponentsFlagshipstoretabbarPressable1',
  'btnFlagshipstoreFlagshipstoreavenuescreenPressable1',
  'btnFlagshipstoreFlagshipstorelandingtabPressable1',
  'btnFlagshipstoreFlagshipstorelandingtabPressable3',
  'btnFlagshipStorePlpFlagshipstoreprimaryproductlistPressable1',
] as const;
