/*
 * Breaks `looks(named)` five times: by importing `Colors`, by the font size, and by `white`,
 * `#3E3E3E` and `rgba(...)`. `transparent` and the drawing's `fill` are allowed.
 */
import { Colors } from '@/components/theme';

export const look = (isOn: boolean) => ({
  title: { fontSize: 14, color: 'white' },
  box: { borderColor: isOn ? '#3E3E3E' : 'transparent', boxShadow: `0 1px ${isOn ? 2 : 1}px rgba(0, 0, 0, 0.5)` },
  old: Colors,
});

/** A drawing has its own colours. */
export const drawing = <path fill="#FFFFFF" />;
