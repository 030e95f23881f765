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
  spongeCake: block('#d9a05b', '#c28542', '#a86f33'),
  chickenFillet: fillet('#f6c9b4', '#fbe2d5', '#e3a489'),
  duckBreast: fillet('#a93a44', '#c9646b', '#f0dcb8'),
  whiteFish: fillet('#fbf6ec', '#e6ddcc', '#9fb0b8'),
  charSiu: fillet('#b8402a', '#e07a4f', '#6e2318'),
  beefSlice: roll('#c9434d', '#f6d3cd'),
  vanillaRoll: roll('#e9b765', '#fff4dc'),
  chocolateRoll: roll('#5f3826', '#f3e2cc'),
  steamedBun: bun('#fbf5e8', '#d8c8ab', 'M0 -30V-12M0 -30Q-13 -22 -19 -9M0 -30Q13 -22 19 -9'),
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
  mushroom: `<path fill="#f4e7cf" d="M-13 0Q-11 22 -17 36Q0 46 17 36Q11 22 13 0Z"/><path fill="#e0cda8" d="M4 4Q4 26 8 41Q14 40 17 36Q11 22 13 0Z"/>
    <path fill="#d9c39c" d="M-43 2Q0 22 43 2Q0 -10 -43 2Z"/><path fill="#a87b50" d="M-44 2Q-42 -38 0 -40Q42 -38 44 2Q0 -8 -44 2Z"/>
    <path fill="#c39a70" d="M-30 -12Q-24 -30 -4 -33Q-20 -24 -24 -10Z"/>`,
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
