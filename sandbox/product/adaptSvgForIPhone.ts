import { createRequire } from 'node:module';

interface Picture {
  width: number;
  height: number;
  data: Buffer;
}
interface Decoder {
  utils: { decodeWebp: (file: Buffer) => Picture };
}
interface Encoder {
  PNG: { new (): object; sync: { write: (picture: object) => Buffer } };
}

const requireFromRoot = createRequire(`${process.cwd()}/`);
/** Uses a library of the browser tests. It is large, so it is only loaded when the first iPhone needs it. */
function toPng(webp: string) {
  const { utils } = requireFromRoot('playwright-core/lib/coreBundle') as Decoder;
  const { PNG } = requireFromRoot('playwright-core/lib/utilsBundle') as Encoder;
  const picture = Object.assign(new PNG(), utils.decodeWebp(Buffer.from(webp, 'base64')));
  return `data:image/png;base64,${PNG.sync.write(picture).toString('base64')}`;
}

const converted = new Map<string, string>();
function png(webp: string) {
  const data = converted.get(webp) ?? toPng(webp);
  converted.set(webp, data);
  return data;
}

/**
 * iPhones only render images inside an SVG if they have an older format and are linked by `xlink:href`. Some apps have
 * crashed on `opacity` there.
 */
export const adaptSvgForIPhone = (svg: string) =>
  svg
    .replace('<svg', '<svg xmlns:xlink="http://www.w3.org/1999/xlink"')
    .replaceAll(' href="', ' xlink:href="')
    .replaceAll(/ opacity="([^"]+)"/g, ' fill-opacity="$1" stroke-opacity="$1"')
    .replaceAll(/data:image\/webp;base64,([^"]+)/g, (_, webp: string) => png(webp));
