import type { Member } from '../account/members';
import { now, midnightAfterStart } from '../clock';

/** The points that expire, each with the last second in which they are valid. */
export const expiringPointsOf = ({ expiring = [] }: Pick<Member, 'expiring'>) =>
  expiring.map((some) => ({ ...some, end: midnightAfterStart(some.inDays + 1) - 1000 }));

/** The points that a member can still use. */
export function pointsOf(owner: Member) {
  let left = owner.points ?? 0;
  for (const { points, end } of expiringPointsOf(owner)) if (end < now()) left -= points;
  return left;
}

/** Deducts points, starting with those that expire first. */
export function deductPoints(owner: Member, count: number) {
  let remainingPoints = count;
  owner.points = (owner.points ?? 0) - count;
  owner.expiring = expiringPointsOf(owner)
    .toSorted((a, b) => a.end - b.end)
    .map(({ inDays, points, end }) => {
      const usedPoints = end < now() ? 0 : Math.min(remainingPoints, points);
      remainingPoints -= usedPoints;
      return { inDays, points: points - usedPoints };
    });
}
