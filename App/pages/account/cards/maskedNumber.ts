/** "xxxx xxxx xxxx 1234": the last four tell a card from others, and nobody who looks on learns more. */
export const maskedNumber = (number = '') =>
  number
    .replaceAll(' ', '')
    .replace(/.(?=.{4})/g, 'x')
    .replace(/(.{4})(?=.)/g, '$1 ');
