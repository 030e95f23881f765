/** A phone in landscape is wide enough for two panes, but not tall enough. */
const MIN_HEIGHT = 480;

interface Host {
  enabled: boolean;
  os: string;
  largeMin: number;
  hostWidth: number;
  hostHeight: number;
  /** Position of the hinge, measured from the host's left edge. */
  hingeX?: number;
  dividerWidth: number;
}

/** Whether list and detail fit side by side, and their widths: split at the hinge, or in half. */
export function resolveSplitLayout({ enabled, os, largeMin, hostWidth, hostHeight, hingeX, dividerWidth }: Host) {
  const active = enabled && hostWidth >= largeMin && hostHeight >= MIN_HEIGHT;
  if (!active) return { active, leftWidth: hostWidth, rightWidth: 0 };
  const middle = os === 'ios' && hingeX !== undefined ? hingeX : hostWidth / 2;
  const leftWidth = Math.round(middle - dividerWidth / 2);
  return { active, leftWidth, rightWidth: hostWidth - dividerWidth - leftWidth };
}

/** The hinge is in the middle of the window. */
export const getDuoHingeX = ({ isIphoneDuo, width }: { isIphoneDuo: boolean; width: number }, hostX: number) =>
  isIphoneDuo ? width / 2 - hostX : undefined;
