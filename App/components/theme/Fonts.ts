const face = (fontFamily: string) => ({ fontFamily });

const faces: Readonly<Record<string, { fontFamily: string } | undefined>> = {
  Roboto: face('Roboto'),
  'Roboto-Regular': face('Roboto-Regular'),
  'Roboto-Medium': face('Roboto-Medium'),
  'Roboto-Bold': face('Roboto-Bold'),
};
const platformDefault = {};

/** The style of a face by its name; "Roboto Medium" and "Roboto-Medium" are the same. */
export const font = (name: string) => faces[name.replace(' ', '-')] ?? platformDefault;
