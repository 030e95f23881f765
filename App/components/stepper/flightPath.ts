export interface Place {
  x: number;
  y: number;
}
export interface Target {
  /** The screen has the bottom tab bar, with the cart in it. */
  isMainScreen?: boolean;
  /** The cart of the express mode lies at the bottom edge. */
  isExpress?: boolean;
}
interface Size {
  width: number;
  height: number;
}

/** The cart tab of a phone; a wider bar has it in its fourth fifth. */
export const cartTab = ({ width, height }: Size): Place => ({ x: Math.max(265, width * 0.7 - 11), y: height - 57 });

export function flightEnd({ isMainScreen, isExpress }: Target, window: Size, statusBarHeight: number): Place {
  if (isExpress) return { x: window.width - 70, y: window.height };
  if (isMainScreen) return cartTab(window);
  return { x: Math.max(348, window.width - 42), y: statusBarHeight + 3 };
}

/** Places on the parabola y = ax² + bx from the start to the end, each about as far from the next. */
export function getPaths({ x: dx, y: dy }: Place, a = 0.006): readonly Place[] {
  const start = { x: 0, y: 0 };
  const end = { x: dx, y: dy };
  const b = (dy - a * dx * dx) / dx;
  // Straight above or below the end there is no such curve.
  if (!Number.isFinite(b)) return [start, end];
  const path = [start];
  const direction = Math.sign(dx);
  for (let x = 0; ;) {
    const slope = 2 * a * x + b;
    x += direction * Math.sqrt(0.5 / (slope * slope + 1));
    if (x * direction >= dx * direction) return [...path, end];
    path.push({ x, y: a * x * x + b * x });
  }
}

/** The frames of a flight that starts slowly: a frame every 30th of its time, wherever the token is by then. */
const FRAMES = 30;

export function flightFrames(path: readonly Place[], isImage?: boolean) {
  const fade = isImage ? 0.12 : 0.4;
  const [half, last] = isImage ? [0.3, 0.14] : [0.85, 0.7];
  const scaleAt = (way: number) => (way < 0.5 ? 1 + (half - 1) * way * 2 : half + (last - half) * (way * 2 - 1));
  return Object.fromEntries(
    Array.from({ length: FRAMES + 1 }, (_, frame) => {
      const way = (frame / FRAMES) ** 3;
      const at = way * (path.length - 1);
      const from = path[Math.floor(at)] ?? { x: 0, y: 0 };
      const to = path[Math.ceil(at)] ?? from;
      const between = at % 1;
      return [
        `${(frame / FRAMES) * 100}%`,
        {
          opacity: Math.min(1, (1 - way) / fade),
          transform: [
            { translateX: from.x + (to.x - from.x) * between },
            { translateY: from.y + (to.y - from.y) * between },
            { scale: scaleAt(way) },
          ],
        },
      ];
    }),
  );
}
