interface Place {
  x: number;
  y: number;
}
export interface Target {
  /** Whether the screen has the bottom tab bar, which contains the cart. */
  isMainScreen?: boolean;
  /** Whether the target is the express cart, at the bottom edge. */
  isExpress?: boolean;
}
interface Size {
  width: number;
  height: number;
}

/** Position of the cart tab: fixed on phones, and in the fourth fifth of wider tab bars. */
export const cartTabPosition = ({ width, height }: Size): Place => ({
  x: Math.max(265, width * 0.7 - 11),
  y: height - 57,
});

export function flightEnd({ isMainScreen, isExpress }: Target, window: Size, statusBarHeight: number): Place {
  if (isExpress) return { x: window.width - 70, y: window.height };
  if (isMainScreen) return cartTabPosition(window);
  return { x: Math.max(348, window.width - 42), y: statusBarHeight + 3 };
}

/** The points on a token's path: their indexes, and their offsets from the start. */
interface Path {
  inputRange: readonly number[];
  outputX: readonly number[];
  outputY: readonly number[];
}

/** Points on the parabola y = ax² + bx from the start to the end, about equally spaced. */
export function getPaths([x0, y0, x1, y1]: readonly [number, number, number, number], a = 0.006): Path {
  const [dx, dy] = [x1 - x0, y1 - y0];
  const b = (dy - a * dx * dx) / dx;
  // A vertical path has no such parabola.
  if (!Number.isFinite(b)) return { inputRange: [0, 1], outputX: [0, dx], outputY: [0, dy] };
  const outputX = [0];
  const direction = Math.sign(dx);
  for (let x = 0; x !== dx;) {
    const slope = 2 * a * x + b;
    const next = x + direction * Math.sqrt(0.5 / (slope * slope + 1));
    x = next * direction < dx * direction ? next : dx;
    outputX.push(x);
  }
  return {
    inputRange: outputX.map((_, index) => index),
    outputX,
    outputY: outputX.map((x) => (x === dx ? dy : a * x * x + b * x)),
  };
}

function valueAt(output: readonly number[], index: number) {
  const from = output[Math.floor(index)] ?? 0;
  return from + ((output[Math.ceil(index)] ?? from) - from) * (index % 1);
}

/** Number of keyframes. They are evenly spaced in time, not along the path, because the token accelerates. */
const FRAMES = 30;

export function flightFrames({ inputRange, outputX, outputY }: Path, isImage?: boolean) {
  const fade = isImage ? 0.12 : 0.4;
  const [half, last] = isImage ? [0.3, 0.14] : [0.85, 0.7];
  const scaleAt = (progress: number) =>
    progress < 0.5 ? 1 + (half - 1) * progress * 2 : half + (last - half) * (progress * 2 - 1);
  return Object.fromEntries(
    Array.from({ length: FRAMES + 1 }, (_, frame) => {
      const progress = (frame / FRAMES) ** 3;
      const position = progress * (inputRange.at(-1) ?? 0);
      return [
        `${(frame / FRAMES) * 100}%`,
        {
          opacity: Math.min(1, (1 - progress) / fade),
          transform: [
            { translateX: valueAt(outputX, position) },
            { translateY: valueAt(outputY, position) },
            { scale: scaleAt(progress) },
          ],
        },
      ];
    }),
  );
}
