export const accountTestIds = [
  'txtTopTitle',
  'txtTopSubTitle',
  'viewOtp',
  'viewResendOtp',
  'viewForgetPw',
  'viewRemindContent',
  'txtRemindTitle',
  'viewOption',
] as const;
