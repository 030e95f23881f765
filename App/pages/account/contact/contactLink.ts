/** Where a tap on a number or an e-mail address leads. Numbers in Hong Kong are called without the country's code. */
export const contactLink = (value: string) =>
  value.includes('@') ? `mailto:${value}` : `tel:${(value.split('+852')[1] ?? value).replace(/\s/g, '')}`;
