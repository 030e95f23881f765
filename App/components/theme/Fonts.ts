import { Platform } from 'react-native';

interface Face {
  fontFamily: string;
  fontWeight?: '500' | '700';
}
/**
 * Chinese text falls back to another font family. Browsers and Android use its medium or bold face only if the weight is
 * set too.
 */
const fontFace = (fontFamily: string, fontWeight?: Face['fontWeight']): Face =>
  Platform.OS !== 'ios' && fontWeight ? { fontFamily, fontWeight } : { fontFamily };

const faces: Readonly<Record<string, Face | undefined>> = {
  Roboto: fontFace('Roboto'),
  'Roboto-Regular': fontFace('Roboto-Regular'),
  'Roboto-Medium': fontFace('Roboto-Medium', '500'),
  'Roboto-Bold': fontFace('Roboto-Bold', '700'),
};
const platformDefault = {};

/** The style for a font face, by name. "Roboto Medium" and "Roboto-Medium" are the same. */
export const font = (name: string) => faces[name.replace(' ', '-')] ?? platformDefault;

/** Font families for texts that use none of the faces above. */
export const FontFile = {
  Roboto: 'Roboto',
  MicrosoftJhengHei: 'MicrosoftJhengHeiRegular',
  Rubik: 'Rubik-Regular',
  SFProText: 'SFProText-Regular',
} as const;

const type = { base: 'Avenir-Book', bold: 'Avenir-Black', emphasis: 'HelveticaNeue-Italic' } as const;
const size = {
  h1: 38,
  h2: 34,
  h3: 30,
  h4: 26,
  h5: 20,
  h6: 19,
  input: 18,
  regular: 17,
  medium: 14,
  small: 12,
  tiny: 8.5,
} as const;

export const Fonts = {
  type,
  size,
  style: {
    h1: { fontFamily: type.base, fontSize: size.h1 },
    h2: { fontWeight: 'bold', fontSize: size.h2 },
    h3: { fontFamily: type.emphasis, fontSize: size.h3 },
    h4: { fontFamily: type.base, fontSize: size.h4 },
    h5: { fontFamily: type.base, fontSize: size.h5 },
    h6: { fontFamily: type.emphasis, fontSize: size.h6 },
    normal: { fontFamily: type.base, fontSize: size.regular },
    description: { fontFamily: type.base, fontSize: size.medium },
  },
  font,
} as const;
