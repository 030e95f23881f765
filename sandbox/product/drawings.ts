type Point = readonly [x: number, y: number];

const berries = (points: readonly Point[], colour: string, dark: string, light: string) =>
  points
    .map(
      ([x, y]) =>
        `<circle cx="${x}" cy="${y}" r="11" fill="${colour}" stroke="${dark}" stroke-width="1.5"/><circle cx="${x - 3}" cy="${y - 4}" r="3.5" fill="${light}"/>`,
    )
    .join('');

/** A piece with straight edges, seen from a corner. */
const block = (top: string, left: string, right: string) =>
  `<path fill="${top}" d="M0 -34L42 -14L0 8L-42 -14Z"/><path fill="${left}" d="M-42 -14L0 8V40L-42 18Z"/>
    <path fill="${right}" d="M42 -14L0 8V40L42 18Z"/>`;

/** A boneless piece of meat or fish, with its skin or fat at the lower edge. */
const fillet = (flesh: string, light: string, edge: string) =>
  `<path fill="${edge}" d="M-45 10Q-40 -22 -4 -25Q34 -28 45 -6Q50 16 22 25Q-6 36 -30 30Q-47 26 -45 10Z"/>
    <path fill="${flesh}" d="M-43 6Q-38 -22 -4 -25Q34 -28 43 -8Q46 9 20 17Q-6 27 -28 22Q-44 18 -43 6Z"/>
    <path fill="none" stroke="${light}" stroke-width="4" stroke-linecap="round" d="M-28 4Q-14 -12 6 -14M-12 12Q4 0 24 -4"/>`;

/** Something thin, rolled up. */
const roll = (outside: string, inside: string) =>
  `<circle r="37" fill="${outside}"/><path fill="none" stroke="${inside}" stroke-width="7" stroke-linecap="round"
    d="M2 0Q10 -10 14 2Q14 18 -2 18Q-20 16 -18 -4Q-14 -26 8 -25Q30 -20 27 6"/>`;

const bun = (colour: string, dark: string, pattern: string) =>
  `<g stroke="${dark}" stroke-width="2.5" stroke-linecap="round">
    <path fill="${colour}" d="M-42 14Q-42 -30 0 -32Q42 -30 42 14Q42 30 0 30Q-42 30 -42 14Z"/><path fill="none" d="${pattern}"/></g>`;

const seeds = (colour: string) =>
  [
    [-22, -14, 20],
    [4, -24, -30],
    [25, -6, 40],
    [-4, 4, 75],
    [-26, 18, -20],
    [14, 24, 10],
  ]
    .map(
      ([x, y, turn]) => `<ellipse rx="7" ry="12" transform="translate(${x} ${y}) rotate(${turn})" fill="${colour}"/>`,
    )
    .join('');

const LEAF = 'M0 10Q-38 14 -36 -14Q-30 -42 0 -44Q30 -42 36 -14Q38 14 0 10Z';
const APPLE =
  'M0 -24Q14 -36 28 -29Q46 -18 41 9Q34 40 14 41Q6 41 0 38Q-6 41 -14 41Q-34 40 -41 9Q-46 -18 -28 -29Q-14 -36 0 -24Z';
const PEAR = 'M0 -34Q15 -34 17 -16Q20 -4 31 9Q42 40 0 42Q-42 40 -31 9Q-20 -4 -17 -16Q-15 -34 0 -34Z';
const ROUND = 'M0 -31Q40 -31 40 5Q40 40 0 40Q-40 40 -40 5Q-40 -31 0 -31Z';
const BALL = 'M0 -35A35 35 0 1 1 -0.1 -35Z';
const EGG = 'M0 -40C17 -40 31 -10 31 9A31 31 0 0 1 -31 9C-31 -10 -17 -40 0 -40Z';

/** A rounded shape, lit from the top left. */
const rounded = (shape: string, light: string, colour: string, dark: string) => {
  const id = `lit${light}${dark}`.replaceAll('#', '-');
  return `<radialGradient id="${id}" cx=".34" cy=".3" r=".78"><stop stop-color="${light}"/><stop offset=".55" stop-color="${colour}"/><stop offset="1" stop-color="${dark}"/></radialGradient>
    <path fill="url(#${id})" d="${shape}"/>`;
};
const fruit = (...skin: Parameters<typeof rounded>) =>
  `<path fill="none" stroke="#7a5a32" stroke-width="4" stroke-linecap="round" d="M0 -24Q0 -36 5 -44"/>
    <path fill="#7fb545" d="M4 -30Q16 -48 34 -41Q22 -24 4 -30Z"/>${rounded(...skin)}`;

/** A citrus fruit, cut in half. */
const half = (rind: string, flesh: string) =>
  `<circle r="40" fill="${rind}"/><circle r="35" fill="#fff3dc"/>${[0, 1, 2, 3, 4, 5, 6, 7].map((index) => `<path fill="${flesh}" d="M0 -4L-10 -26Q0 -35 10 -26Z" transform="rotate(${index * 45})"/>`).join('')}`;

/** A leaf on its stalk. */
const leaf = (colour: string, edge: string, stalk: string, width: number, shape = LEAF) =>
  `<path fill="${colour}" stroke="${edge}" stroke-width="2.5" d="${shape}"/>
    <path fill="none" stroke="${stalk}" stroke-linecap="round" stroke-width="3" d="M0 4L-16 -12M0 4L16 -12M0 -10L-11 -24M0 -10L11 -24"/>
    <path fill="none" stroke="${stalk}" stroke-linecap="round" stroke-width="${width}" d="M0 ${44 - width / 2}V8"/><path fill="none" stroke="${stalk}" stroke-linecap="round" stroke-width="4" d="M0 8V-28"/>`;

/** A wedge of cheese with its rind. */
const wedge = (top: string, side: string, rind: string) =>
  `<path fill="${top}" d="M-38 -4L11 -31Q33 -29 38 -12Z"/><path fill="${side}" d="M-38 -4L38 -12V18L-38 28Z"/>
    <path fill="${rind}" d="M11 -31Q33 -29 38 -12V18L31 19V-11Q28 -24 4 -27Z"/>`;

/** A whole chicken on its back. */
const bird = (skin: string, light: string, dark: string) =>
  `<path fill="${dark}" d="M-46 12Q-46 38 0 38Q46 38 46 12Z"/>
    <path fill="${skin}" d="M-46 12Q-44 -30 0 -32Q44 -30 46 12Q44 30 0 30Q-44 30 -46 12Z"/>
    <path fill="${light}" d="M-26 -12Q-14 -27 6 -27Q-8 -16 -14 -4Z"/>
    <path fill="${skin}" stroke="${dark}" stroke-width="2.5" d="M-10 30Q-34 34 -40 14Q-38 -4 -20 -2Q-2 4 6 26L20 38Q26 42 20 46Q14 48 12 42Z"/>
    <path fill="${skin}" stroke="${dark}" stroke-width="2.5" d="M40 2Q30 -8 22 4Q20 14 30 20Q42 18 44 8Z"/>`;

/** Drawings of products that have no fitting emoji. They are 100 by 100, with the origin in the middle. */
export const drawings: Readonly<Record<string, string | undefined>> = {
  tofu: block('#faf3df', '#ecdfbf', '#d9c79c'),
  meatCube: block('#d8626a', '#b83f4a', '#9c2f3b'),
  wagyuCube: `${block('#ef9a9c', '#dd7a80', '#c9636b')}<path fill="none" stroke="#fdeae4" stroke-width="3" stroke-linecap="round" d="M-22 -14L-4 -8M2 -24L20 -17M-32 2L-18 14M-12 8L-8 26M10 16L20 6M18 26L34 12"/>`,
  tuna: block('#c4384c', '#a52a3d', '#8b1f31'),
  cheddar: block('#f6b24a', '#e6962c', '#cf7f1c'),
  spongeCake: block('#d9a05b', '#c28542', '#a86f33'),
  chickenFillet: fillet('#f6c9b4', '#fbe2d5', '#e3a489'),
  duckBreast: fillet('#a93a44', '#c9646b', '#f0dcb8'),
  chickenThigh: fillet('#e59a80', '#f7cfbd', '#b9654d'),
  porkChop: `${fillet('#f2aaa4', '#fbdad3', '#fbf0e2')}<path fill="none" stroke="#fff8ea" stroke-width="8" stroke-linecap="round" d="M-2 -22V2Q-2 10 8 14"/>`,
  sirloin: fillet('#b3303b', '#d77a7d', '#f6e8d2'),
  salmon: fillet('#f58b5e', '#fdd3ba', '#8d9aa3'),
  smokedSalmon: roll('#ee7446', '#fdd6c0'),
  whiteFish: fillet('#fbf6ec', '#e6ddcc', '#9fb0b8'),
  charSiu: fillet('#b8402a', '#e07a4f', '#6e2318'),
  beefSlice: roll('#c9434d', '#f6d3cd'),
  porkBelly: `<rect x="-42" y="-28" width="84" height="58" rx="9" fill="#fbe9de"/><path fill="none" stroke="#dd7f80" stroke-width="10" d="M-42 -10H42M-42 12H42"/><path fill="none" stroke="#c98a5a" stroke-width="5" stroke-linecap="round" d="M-35 -28H35"/>`,
  ribs: `<path fill="none" stroke="#e6d2a8" stroke-width="10" stroke-linecap="round" d="M-25 32V-32M-8 33V-33M8 33V-33M25 32V-32"/>
    <rect x="-37" y="-21" width="74" height="40" rx="11" fill="#c4626a"/><path fill="none" stroke="#e9a3a1" stroke-width="6" stroke-linecap="round" d="M-17 -11V9M0 -11V9M17 -11V9"/>`,
  peeledPrawn: ['stroke="#f9b7a2" stroke-linecap="round"', 'stroke="#ec8468" stroke-dasharray="3 13"']
    .map((line) => `<path fill="none" ${line} stroke-width="24" d="M20 26Q-18 36 -26 6Q-26 -24 8 -26Q22 -26 28 -16"/>`)
    .join(''),
  scallop: rounded(BALL, '#fffdf6', '#faeed3', '#dfc596'),
  mozzarella: rounded(BALL, '#ffffff', '#f5f1e4', '#c8c0a8'),
  fishBall: rounded(BALL, '#fffdf5', '#f1e8d2', '#bfae8a'),
  beefBall: rounded(BALL, '#c08a6a', '#96593f', '#653524'),
  vanillaRoll: roll('#e9b765', '#fff4dc'),
  chocolateRoll: roll('#5f3826', '#f3e2cc'),
  steamedBun: bun('#fbf5e8', '#d8c8ab', 'M0 -30V-12M0 -30Q-13 -22 -19 -9M0 -30Q13 -22 19 -9'),
  custardBun: `${bun('#fbeabb', '#dcb75e', '')}<ellipse cy="2" rx="13" ry="9" fill="#f0ab2c"/>`,
  siuMai: `<path fill="#f4d25e" stroke="#cfa52f" stroke-width="2.5" d="M-34 -12L-26 30Q0 42 26 30L34 -12Z"/><path fill="none" stroke="#cfa52f" stroke-width="2.5" d="M-17 -4L-13 34M0 -2V37M17 -4L13 34"/>
    <ellipse cy="-14" rx="33" ry="14" fill="#e6a392"/><circle cy="-17" r="8" fill="#ee7d2a"/>`,
  pineappleBun: bun('#e0a043', '#b87424', 'M-32 -14L8 26M-14 -26L34 22M32 -14L-8 26M14 -26L-34 22'),
  chicken: bird('#f5d3b3', '#fdebd9', '#dba67f'),
  roastChicken: bird('#c8792f', '#e8a957', '#8a4a1a'),
  chickenWing: `<g fill="none" stroke-linecap="round" stroke-linejoin="round"><path stroke="#cf9468" stroke-width="31" d="M-28 18L-6 -14L30 8"/>
    <path stroke="#f5cdab" stroke-width="26" d="M-28 18L-6 -14L30 8"/><path stroke="#fde9d8" stroke-width="5" d="M-31 9L-12 -19"/></g>`,
  sausage: `<g fill="none" stroke-linecap="round"><path stroke="#b5573f" stroke-width="26" d="M-30 14Q0 -18 30 -4"/><path stroke="#dd927a" stroke-width="5" d="M-28 6Q-2 -20 22 -12"/></g>`,
  mince: [-21, -7, 7, 21]
    .map(
      (y, index) =>
        `<path fill="none" stroke="${index % 2 ? '#e58f8f' : '#d06a70'}" stroke-width="14" stroke-linecap="round" d="M-34 ${y}Q-17 ${y - 14} 0 ${y}T34 ${y}"/>`,
    )
    .join(''),
  pumpkin: `<path stroke="#b79a5a" stroke-width="8" stroke-linecap="round" d="M0 -24V-38"/><ellipse cx="-18" cy="4" rx="25" ry="27" fill="#2f6b3c"/>
    <ellipse cx="18" cy="4" rx="25" ry="27" fill="#2f6b3c"/><ellipse cy="5" rx="16" ry="29" fill="#3f8550"/>`,
  lotusRoot: `<circle r="38" fill="#f3e6cd" stroke="#c9ad82" stroke-width="4"/><g fill="#a98a62"><circle r="5"/>${[0, 1, 2, 3, 4, 5, 6].map((index) => `<ellipse cy="-21" rx="6.5" ry="8" transform="rotate(${index * 51.4})"/>`).join('')}</g>`,
  redFish: `<path fill="#cf5a66" d="M24 0L46 -20Q40 0 46 20ZM-8 -20Q6 -38 20 -16Z"/><path fill="#e98b8f" d="M-46 2Q-24 -26 4 -24Q24 -20 32 0Q24 20 4 24Q-24 26 -46 2Z"/>
    <path fill="none" stroke="#f5d36b" stroke-width="4" stroke-linecap="round" d="M-14 -9Q8 -13 24 -5M-14 4Q8 4 26 5"/><circle cx="-29" cy="-3" r="4" fill="#3d2b2f"/>`,
  shell: `<path fill="#e3c9a4" stroke="#b8956a" stroke-width="2.5" d="M0 32Q-46 14 -42 -10Q-36 -34 0 -36Q36 -34 42 -10Q46 14 0 32Z"/>
    <path fill="none" stroke="#b8956a" stroke-width="2.5" stroke-linecap="round" d="M0 26V-26M-6 25L-22 -20M6 25L22 -20M-12 22L-34 -6M12 22L34 -6"/>`,
  sesame: seeds('#ecd3a0'),
  blackSesame: seeds('#443d42'),
  galaApple: fruit(APPLE, '#fbd063', '#ee6a3c', '#c23a2a'),
  pinkApple: fruit(APPLE, '#fde3cf', '#f48f9c', '#d65a76'),
  fragrantPear: fruit(PEAR, '#f3ec86', '#dfd251', '#dd8c4e'),
  crystalPear: fruit(ROUND, '#fdf9dc', '#efe5a4', '#cdb965'),
  mandarin: fruit(ROUND, '#fbb052', '#f27f1f', '#d65a10'),
  pomelo: fruit(ROUND, '#f6f5b4', '#d5d864', '#9dab3c'),
  grapefruit: half('#f2a440', '#e85c6c'),
  clementine: half('#f28a22', '#fba63c'),
  cherryTomatoes: [
    [-18, -16],
    [17, -19],
    [-14, 19],
    [20, 16],
  ]
    .map(
      ([x, y]) =>
        `<g transform="translate(${x} ${y}) scale(.46)">${rounded(BALL, '#ff9a7a', '#e2402f', '#ac241f')}<path fill="#5f9a3a" d="M0 -38L6 -26L22 -27L9 -18L0 -12L-9 -18L-22 -27L-6 -26Z"/></g>`,
    )
    .join(''),
  choiSum: `${leaf('#6aa53a', '#47802a', '#b9d98a', 8)}<g fill="#f5d02e"><circle cx="-8" cy="-40" r="6"/><circle cx="6" cy="-43" r="6"/><circle cx="1" cy="-33" r="6"/></g>`,
  pakChoi: leaf('#2f7d3f', '#1f5f2d', '#f1f5e3', 24),
  chineseKale: leaf('#3f8068', '#2a6050', '#a9d3a0', 13),
  spinach: leaf('#3c8f35', '#286b25', '#8fc36a', 5, 'M0 16Q-28 22 -26 -8Q-20 -34 0 -42Q20 -34 26 -8Q28 22 0 16Z'),
  waterSpinach: leaf('#5c9c3e', '#3f7a2b', '#c3dfa0', 7, 'M0 8L-19 18Q-13 -22 0 -46Q13 -22 19 18Z'),
  chineseCabbage: leaf(
    '#d5e39a',
    '#a9bf62',
    '#fbfbf0',
    32,
    'M0 30Q-36 32 -34 -10Q-30 -42 0 -44Q30 -42 34 -10Q36 32 0 30Z',
  ),
  kale: `<path fill="none" stroke="#2f6650" stroke-width="15" stroke-linecap="round" stroke-dasharray="1 12" d="${LEAF}"/>${leaf('#3d7a5f', '#2f6650', '#a5cbb0', 8)}`,
  brie: wedge('#fdf8ea', '#f8e3a6', '#ffffff'),
  gouda: wedge('#f8cc55', '#eeb335', '#c9372f'),
  parmesan: wedge('#f5e2a8', '#e8cd82', '#a87a36'),
  cheeseString: ['stroke="#e3c56e" stroke-width="17"', 'stroke="#fcefc2" stroke-width="13"']
    .map((line) => `<path fill="none" ${line} stroke-linecap="round" d="M-26 28L-8 -30M-2 32L14 -28M22 30L34 -22"/>`)
    .join(''),
  whiteEgg: rounded(EGG, '#ffffff', '#f8efe2', '#d3c0a8'),
  duckEgg: rounded(EGG, '#f8fdfc', '#cfe3e0', '#93b3b2'),
  mushroom: `<path fill="#f4e7cf" d="M-13 0Q-11 22 -17 36Q0 46 17 36Q11 22 13 0Z"/><path fill="#e0cda8" d="M4 4Q4 26 8 41Q14 40 17 36Q11 22 13 0Z"/>
    <path fill="#d9c39c" d="M-43 2Q0 22 43 2Q0 -10 -43 2Z"/><path fill="#a87b50" d="M-44 2Q-42 -38 0 -40Q42 -38 44 2Q0 -8 -44 2Z"/>
    <path fill="#c39a70" d="M-30 -12Q-24 -30 -4 -33Q-20 -24 -24 -10Z"/>`,
  buttonMushroom: `<path fill="#e3d6bf" d="M-12 4V30Q0 40 12 30V4Z"/>${rounded('M-38 8Q-40 -32 0 -33Q40 -32 38 8Q0 20 -38 8Z', '#ffffff', '#f7f1e6', '#cfc0a5')}`,
  kingOyster: `<path fill="#fbf4e6" stroke="#d6c5a4" stroke-width="2" d="M-11 -22Q-22 14 -18 34Q0 48 18 34Q22 14 11 -22Z"/><path fill="#b98d62" d="M-27 -20Q-20 -42 0 -42Q20 -42 27 -20Q0 -10 -27 -20Z"/>`,
  greenGrapes: `<path stroke="#7a5a32" stroke-width="4" stroke-linecap="round" d="M0 -28V-44"/><path fill="#5f9a3a" d="M2 -34Q16 -50 32 -38Q20 -24 2 -34Z"/>
    ${berries(
      [
        [-27, -20],
        [-9, -22],
        [9, -22],
        [27, -20],
        [-18, -5],
        [0, -6],
        [18, -5],
        [-10, 11],
        [9, 11],
        [0, 28],
      ],
      '#a9c94f',
      '#7fa032',
      '#e4f2b0',
    )}`,
  raspberry: `${berries(
    [
      [-17, -12],
      [0, -16],
      [17, -12],
      [-21, 4],
      [0, 2],
      [21, 4],
      [-11, 18],
      [11, 18],
      [0, 31],
    ],
    '#d3345a',
    '#a81f44',
    '#f3a0b5',
  )}<path fill="#5f9a3a" d="M0 -40L8 -27L26 -28L12 -18L0 -14L-12 -18L-26 -28L-8 -27Z"/>`,
  banana: `<path fill="#f5cb3d" stroke="#c79a17" stroke-width="1.5" d="M20 -40Q30 16 -36 26Q-44 34 -34 40Q46 46 34 -40Z"/>
    <path fill="#fbe183" d="M26 -34Q38 26 -28 33Q46 38 31 -34Z"/><path fill="#6b4a1c" d="M19 -47H33L34 -38H20ZM-36 26Q-44 34 -34 40L-30 33Z"/>`,
};
