/**
 * Holds the expressions that decide whether a typed value is acceptable, each with the message for
 * one that is not. The rules for an upper-case letter, a lower-case letter or a digit in a
 * password search anywhere in the text, while the other rules must match it from start to end. Two
 * functions for digits complete the table and treat missing text as empty. The shared phone
 * message is declared "as const" so that its literal type is not widened to string inside the
 * rules.
 */
const message = 'input.invaildPhone' as const;

/** An area code followed by a number, or a mobile number. */
const tel = /^(\d{3,4}-\d{7,8}|1[3-8]\d{9})$/;

/** Validation rules by name. Those with `pattern` can be used in a form as they are. */
export const ValidationRules = {
  naturalNumber: { reg: /^(0|[1-9]\d*)$/, msg: '请输入大于等于0的整数' },
  positiveInteger: { reg: /^[1-9]\d*$/, msg: '请输入大于0的整数' },
  phone: { pattern: /^(\d{11}|\d{8})$/, message },
  chinaPhone: { pattern: /^\d{11}$/, message },
  hkPhone: { pattern: /^\d{8}$/, message },
  macaoPhone: { pattern: /^\d{8}$/, message },
  tel: { reg: tel, msg: '无效的电话，例子：区号-电话号码，或手机号码' },
  servicePhone: { reg: tel, msg: '无效的客服电话，例子：区号-电话号码，或手机号码' },
  email: { pattern: /^[\w.-]+@[\w.-]+\.[A-Za-z]{2,4}$/, message: 'input.emailInputError' },
  url: { reg: /^https?:\/\/[\w-]+(\.[\w-]+)+([/?#]\S*)?$/i, msg: '无效的网址，例子：https://www.example.com' },
  password: {
    reg: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z\d]{8,20}$/,
    msg: '8~20字符，包含字母、数字、符号中每个至少一个，不能有特殊符号',
  },
  passwordCharacter: { reg: /^[^]{8,20}$/, msg: 'passwordCharacter' },
  passwordUpperCase: { reg: /[A-Z]/, msg: 'passwordUpperCase' },
  passwordLowerCase: { reg: /[a-z]/, msg: 'passwordLowerCase' },
  passwordDigit: { reg: /\d/, msg: 'passwordDigit' },
  name: { reg: /^[-\w\u4e00-\u9fd5]+$/, msg: '字母、数字、汉字、-、或 _ 组成' },
  simpleName: { reg: /^[A-Za-z0-9\u4e00-\u9fd5]+$/, msg: '字母、数字或汉字 组成' },
  charAndNum: { reg: /^[A-Za-z0-9]+$/, msg: '字母、数字组成' },
  account: { reg: /^[-\w\u4e00-\u9fd5]{4,16}$/, msg: '4~16字符，字母、数字、汉字、-、或 _ 组成' },
  idNo: { reg: /^\d{1,20}$/, msg: '不超过20位的数字' },
  smsCode: { reg: /^\d{6}$/, msg: 'Invalid Vertification Code' },
  intWithTwo: { reg: /^([2-9]|[1-9]\d\d?)$/, msg: '请输入2到999的正整数' },
  intWithZero: { reg: /^(0|[1-9]\d{0,6})$/, msg: '请输入0~9999999之前的数字，并且开头不能为零' },
  positiveInt: { reg: /^[1-9]\d{0,6}$/, msg: '请输入1~9999999之间的数字，并且开头不能为零' },
  money: { reg: /^\d{1,5}(\.\d{1,2})?$/, msg: '请输入范围在0~99999.99的数字,只能保留小数点两位' },
  fax: { reg: /^(\d{3,4}-)?\d{7,8}$/, msg: '传真格式不正确' },
  qq: { reg: /^[1-9]\d{4,9}$/, msg: 'QQ号格式不正确' },
  wxChat: { reg: /^[a-zA-Z][-\w]{5,}$/, msg: '微信号格式不正确' },
  littleNum: { reg: /^\d{1,3}(\.\d{1,2})?$/, msg: '数值范围在0~999.99的数字，保留两位小数' },
  littleIntNum: { reg: /^[1-9]\d{0,2}$/, msg: '数值范围在1~999的整数' },
  // Drops everything except 0 to 9, so '12-3 4' becomes '1234'. The result may be empty.
  limitNumberInput: (text?: string | null) => (text ?? '').replace(/\D/g, ''),
  // Needs at least one digit, so empty text fails, as do signs and decimal points. '007' passes.
  isNumber: (text?: string | null) => /^\d+$/.test(text ?? ''),
};
