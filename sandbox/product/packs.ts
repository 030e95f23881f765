/** The centre of an element on a pack, and its maximum width. */
export interface Place {
  x: number;
  y: number;
  width: number;
}

interface Pack {
  /** Drawn on 400 by 400, with its base at y = 340. `currentColor` is the pack's own colour. */
  body: string;
  /** A light circle behind the art, for coloured packs. */
  window?: Place;
  art: Place;
  brand: Place;
  name: Place;
  size: Place;
  ink?: string;
  /** The text colour of the size, if its background differs from that of the names. */
  sizeInk?: string;
}

const shaded = (path: string) => `<path fill="currentColor" d="${path}"/><path fill="url(#round)" d="${path}"/>`;

function cylinder(top: number, left: number, right: number) {
  const middle = (left + right) / 2;
  const half = (right - left) / 2;
  const ring = (y: number) => `M${left} ${y}A${half} 15 0 0 0 ${right} ${y}`;
  return `${shaded(`M${left} ${top}V326A${half} 15 0 0 0 ${right} 326V${top}Z`)}
    <path d="${ring(top + 18)}${ring(312)}" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="3"/>
    <ellipse cx="${middle}" cy="${top}" rx="${half}" ry="15" fill="#cfd4da"/>
    <ellipse cx="${middle}" cy="${top}" rx="${half - 7}" ry="11" fill="#eceef1"/>`;
}

const BOTTLE = 'M176 60H224V88Q266 108 266 150V320Q266 340 246 340H154Q134 340 134 320V150Q134 108 176 88Z';
const JAR = 'M122 112H278Q298 126 298 154V312Q298 340 268 340H132Q102 340 102 312V154Q102 126 122 112Z';

export const packs: Record<string, Pack> = {
  bag: {
    body: `${shaded('M92 46Q200 36 308 46L302 68Q320 195 303 318L309 340Q200 350 91 340L97 318Q80 195 98 68Z')}
      <path d="M98 66Q200 58 302 66M97 320Q200 328 303 320" fill="none" stroke="#000" stroke-opacity=".2" stroke-width="2"/>
      <path d="M114 86Q104 195 116 300" fill="none" stroke="#fff" stroke-opacity=".4" stroke-width="9" stroke-linecap="round"/>`,
    brand: { x: 200, y: 108, width: 176 },
    name: { x: 200, y: 138, width: 168 },
    window: { x: 200, y: 226, width: 148 },
    art: { x: 200, y: 226, width: 136 },
    size: { x: 270, y: 312, width: 60 },
  },
  box: {
    body: `<path fill="currentColor" d="M78 84L110 62H330L298 84V340H78Z"/><path fill="#fff" opacity=".32" d="M78 84L110 62H330L298 84Z"/>
      <path fill="currentColor" d="M298 84L330 62V316L298 340Z"/><path opacity=".28" d="M298 84L330 62V316L298 340Z"/>
      <path fill="url(#flat)" d="M78 84H298V340H78Z"/>`,
    brand: { x: 188, y: 124, width: 184 },
    name: { x: 188, y: 154, width: 176 },
    window: { x: 188, y: 240, width: 142 },
    art: { x: 188, y: 240, width: 132 },
    size: { x: 262, y: 328, width: 60 },
  },
  carton: {
    body: `<path fill="currentColor" d="M104 114L128 62H286L266 114L300 104V318L266 340H104Z"/><path fill="#fff" opacity=".35" d="M104 114L128 62H286L266 114Z"/>
      <path fill="#fff" d="M128 38H286V64H128Z"/><path opacity=".1" d="M128 56H286V64H128Z"/>
      <path opacity=".25" d="M266 114L286 62L300 104V318L266 340Z"/><path fill="#fff" d="M104 206Q185 168 266 206V340H104Z"/>
      <path fill="url(#flat)" d="M104 114H266V340H104Z"/>`,
    brand: { x: 185, y: 146, width: 146 },
    name: { x: 185, y: 172, width: 136 },
    art: { x: 185, y: 262, width: 122 },
    size: { x: 185, y: 333, width: 60 },
    sizeInk: 'currentColor',
  },
  tub: {
    body: `${shaded('M80 132H320L298 322Q200 352 102 322Z')}<path fill="#fff" d="M70 100Q200 74 330 100V132Q200 158 70 132Z"/>
      <path fill="url(#round)" opacity=".4" d="M70 100Q200 74 330 100V132Q200 158 70 132Z"/>`,
    brand: { x: 200, y: 180, width: 196 },
    name: { x: 200, y: 206, width: 180 },
    window: { x: 200, y: 268, width: 100 },
    art: { x: 200, y: 268, width: 94 },
    size: { x: 278, y: 300, width: 40 },
  },
  bottle: {
    body: `${shaded('M170 30H230V60H170Z')}<path fill="currentColor" opacity=".5" d="${BOTTLE}"/><path fill="url(#round)" d="${BOTTLE}"/>
      ${shaded('M134 160H266V312H134Z')}`,
    brand: { x: 200, y: 186, width: 122 },
    name: { x: 200, y: 207, width: 118 },
    window: { x: 200, y: 258, width: 90 },
    art: { x: 200, y: 258, width: 80 },
    size: { x: 200, y: 331, width: 60 },
  },
  can: {
    body: cylinder(64, 124, 276),
    brand: { x: 200, y: 124, width: 138 },
    name: { x: 200, y: 152, width: 130 },
    window: { x: 200, y: 230, width: 122 },
    art: { x: 200, y: 230, width: 110 },
    size: { x: 200, y: 314, width: 60 },
  },
  tin: {
    body: cylinder(126, 92, 308),
    brand: { x: 200, y: 182, width: 190 },
    name: { x: 200, y: 208, width: 176 },
    window: { x: 200, y: 264, width: 96 },
    art: { x: 200, y: 264, width: 88 },
    size: { x: 278, y: 300, width: 44 },
  },
  jar: {
    body: `<path fill="currentColor" opacity=".5" d="${JAR}"/><path fill="url(#round)" d="${JAR}"/>
      ${shaded('M114 66H286V112H114Z')}<path fill="#fffdf6" d="M102 164H298V308H102Z"/><path fill="url(#round)" opacity=".4" d="M102 164H298V308H102Z"/>`,
    brand: { x: 200, y: 192, width: 176 },
    name: { x: 200, y: 216, width: 164 },
    art: { x: 200, y: 262, width: 86 },
    size: { x: 272, y: 298, width: 44 },
    ink: '#3b2f2a',
  },
  wine: {
    body: `${shaded('M178 10H222V112Q258 138 258 180V324Q258 340 242 340H158Q142 340 142 324V180Q142 138 178 112Z')}
      <path opacity=".3" d="M178 10H222V68H178Z"/><path fill="#fffaf0" d="M142 196H258V312H142Z"/><path fill="url(#round)" opacity=".35" d="M142 196H258V312H142Z"/>`,
    brand: { x: 200, y: 218, width: 106 },
    name: { x: 200, y: 237, width: 100 },
    art: { x: 200, y: 270, width: 52 },
    size: { x: 200, y: 306, width: 40 },
    ink: '#4a3a2c',
  },
  pump: {
    body: `<path fill="#fff" d="M188 40H212V104H188ZM146 26Q146 16 158 16H224V42H196Q146 46 146 26Z"/><path opacity=".12" d="M200 42H212V92H200Z"/>
      <path fill="#fff" d="M164 90H236V118H164Z"/><path fill="url(#round)" opacity=".5" d="M164 90H236V118H164Z"/>
      ${shaded('M150 118H250Q286 122 286 164V318Q286 340 264 340H136Q114 340 114 318V164Q114 122 150 118Z')}`,
    brand: { x: 200, y: 164, width: 152 },
    name: { x: 200, y: 190, width: 146 },
    window: { x: 200, y: 256, width: 108 },
    art: { x: 200, y: 256, width: 94 },
    size: { x: 200, y: 330, width: 60 },
  },
  tube: {
    body: `${shaded('M108 36H292L260 296H140Z')}<path opacity=".16" d="M108 36H292L290 56H110Z"/>
      <path fill="#fff" d="M148 296H252V340H148Z"/><path fill="url(#round)" opacity=".5" d="M148 296H252V340H148Z"/>`,
    brand: { x: 200, y: 100, width: 150 },
    name: { x: 200, y: 126, width: 140 },
    window: { x: 200, y: 198, width: 106 },
    art: { x: 200, y: 198, width: 94 },
    size: { x: 200, y: 278, width: 50 },
  },
  /** Seen from above, filled with the food, with the label on the film. */
  tray: {
    body: `<rect x="34" y="62" width="332" height="278" rx="34" fill="#fff"/><rect x="50" y="78" width="300" height="246" rx="24" fill="#e9ece8"/>`,
    brand: { x: 200, y: 288, width: 150 },
    name: { x: 200, y: 312, width: 150 },
    art: { x: 200, y: 180, width: 128 },
    size: { x: 0, y: 0, width: 0 },
  },
  towel: {
    body: [246, 154, 62]
      .map((y) =>
        shaded(`M62 ${y + 22}Q62 ${y} 86 ${y}H322Q342 ${y} 342 ${y + 46}T322 ${y + 92}H86Q62 ${y + 92} 62 ${y + 70}Z`),
      )
      .join(''),
    brand: { x: 200, y: 296, width: 90 },
    name: { x: 200, y: 318, width: 80 },
    art: { x: 0, y: 0, width: 0 },
    size: { x: 0, y: 0, width: 0 },
  },
};
