const berry = (x: number, y: number) =>
  `<circle cx="${x}" cy="${y}" r="11" fill="#a9c94f"/><circle cx="${x}" cy="${y}" r="11" fill="none" stroke="#7fa032" stroke-width="1.5"/><circle cx="${x - 3}" cy="${y - 4}" r="3.5" fill="#e4f2b0"/>`;
/** Drawings of products that have no fitting emoji. They are 100 by 100, with the origin in the middle. */
export const drawings: Readonly<Record<string, string | undefined>> = {
  tofu: `<path fill="#faf3df" d="M0 -34L42 -14L0 8L-42 -14Z"/><path fill="#ecdfbf" d="M-42 -14L0 8V40L-42 18Z"/>
    <path fill="#d9c79c" d="M42 -14L0 8V40L42 18Z"/>`,
  mushroom: `<path fill="#f4e7cf" d="M-13 0Q-11 22 -17 36Q0 46 17 36Q11 22 13 0Z"/><path fill="#e0cda8" d="M4 4Q4 26 8 41Q14 40 17 36Q11 22 13 0Z"/>
    <path fill="#d9c39c" d="M-43 2Q0 22 43 2Q0 -10 -43 2Z"/><path fill="#a87b50" d="M-44 2Q-42 -38 0 -40Q42 -38 44 2Q0 -8 -44 2Z"/>
    <path fill="#c39a70" d="M-30 -12Q-24 -30 -4 -33Q-20 -24 -24 -10Z"/>`,
  greenGrapes: `<path stroke="#7a5a32" stroke-width="4" stroke-linecap="round" d="M0 -28V-44"/><path fill="#5f9a3a" d="M2 -34Q16 -50 32 -38Q20 -24 2 -34Z"/>
    ${[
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
    ]
      .map(([x = 0, y = 0]) => berry(x, y))
      .join('')}`,
  banana: `<path fill="#f5cb3d" stroke="#c79a17" stroke-width="1.5" d="M20 -40Q30 16 -36 26Q-44 34 -34 40Q46 46 34 -40Z"/>
    <path fill="#fbe183" d="M26 -34Q38 26 -28 33Q46 38 31 -34Z"/><path fill="#6b4a1c" d="M19 -47H33L34 -38H20ZM-36 26Q-44 34 -34 40L-30 33Z"/>`,
};
