/** The URL that opens the phone or mail app. Hong Kong numbers are called without the country code. */
export const contactLink = (value: string) =>
  value.includes('@') ? `mailto:${value}` : `tel:${(value.split('+852')[1] ?? value).replace(/\s/g, '')}`;
