import { expect, it, vi } from 'vitest';
import { getCurrentPosition } from '.';

const getCurrentPositionAsync = vi.hoisted(() => vi.fn());
vi.mock('expo-location', () => ({ getCurrentPositionAsync, Accuracy: { Balanced: 3, Highest: 5 } }));

it('gives the position, the device’s refusal, or up', async () => {
  const here = { coords: { latitude: 22.3, longitude: 114.2 } };
  getCurrentPositionAsync.mockResolvedValueOnce(here);
  await expect(getCurrentPosition()).resolves.toBe(here);

  getCurrentPositionAsync.mockRejectedValueOnce(new Error('refused'));
  await expect(getCurrentPosition()).rejects.toThrow('refused');

  vi.useFakeTimers();
  getCurrentPositionAsync.mockReturnValueOnce(new Promise(() => {}));
  const answer = expect(getCurrentPosition()).rejects.toThrow('too long');
  await vi.advanceTimersByTimeAsync(2000);
  await answer;
  vi.useRealTimers();
});
