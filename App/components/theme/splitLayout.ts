/** A phone on its side is wide enough for two panes, but too low to use them. */
const MIN_HEIGHT = 480;

interface Host {
  enabled: boolean;
  os: string;
  largeMin: number;
  hostWidth: number;
  hostHeight: number;
  /** Where the fold lies, counted from the host's left edge. */
  hingeX?: number;
  dividerWidth: number;
}

/** Whether list and detail fit side by side, and how wide each is: up to the fold, or half each. */
export function resolveSplitLayout({ enabled, os, largeMin, hostWidth, hostHeight, hingeX, dividerWidth }: Host) {
  const active = enabled && hostWidth >= largeMin && hostHeight >= MIN_HEIGHT;
  if (!active) return { active, leftWidth: hostWidth, rightWidth: 0 };
  const middle = os === 'ios' && hingeX !== undefined ? hingeX : hostWidth / 2;
  const leftWidth = Math.round(middle - dividerWidth / 2);
  return { active, leftWidth, rightWidth: hostWidth - dividerWidth - leftWidth };
}

/** The fold runs down the middle of the window. */
export const getDuoHingeX = ({ isIphoneDuo, width }: { isIphoneDuo: boolean; width: number }, hostX: number) =>
  isIphoneDuo ? width / 2 - hostX : undefined;
