/** "xxxx xxxx xxxx 1234": the last four digits identify a card without revealing more to onlookers. */
export const maskedNumber = (number = '') =>
  number
    .replaceAll(' ', '')
    .replace(/.(?=.{4})/g, 'x')
    .replace(/(.{4})(?=.)/g, '$1 ');
