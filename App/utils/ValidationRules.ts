const message = 'input.invaildPhone' as const;

/** What people may type. */
export const ValidationRules = {
  phone: { pattern: /^(\d{11}|\d{8})$/, message },
  chinaPhone: { pattern: /^\d{11}$/, message },
  hkPhone: { pattern: /^\d{8}$/, message },
  macaoPhone: { pattern: /^\d{8}$/, message },
  email: { pattern: /^[\w.-]+@[\w.-]+\.[A-Za-z]{2,4}$/, message: 'input.emailInputError' },
  password: { reg: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z\d]{8,20}$/ },
  passwordCharacter: { reg: /^[^]{8,20}$/, msg: 'passwordCharacter' },
  passwordUpperCase: { reg: /[A-Z]/, msg: 'passwordUpperCase' },
  passwordLowerCase: { reg: /[a-z]/, msg: 'passwordLowerCase' },
  passwordDigit: { reg: /\d/, msg: 'passwordDigit' },
};
