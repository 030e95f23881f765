export const accountTestIds = ['txtTopTitle', 'txtTopSubTitle', 'viewOtp', 'viewResendOtp'] as const;
