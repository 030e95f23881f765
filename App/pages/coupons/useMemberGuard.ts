import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { RootState } from '@/store/reducers';

/**
 * A screen's data belongs to the member who opened it. Closes the screen if another member logs in or the login ends,
 * and returns whether it may still render.
 */
export function useMemberGuard() {
  const navigation = useAppNavigation();
  const member = useSelector(({ base }: RootState) => (base.isLogin && base.profileInfo?.uid) || '');
  const [previousMember, setPreviousMember] = useState(member);
  // A link may open the screen before the profile has loaded.
  if (!previousMember && member) setPreviousMember(member);
  const isOwn = !previousMember || previousMember === member;
  useEffect(() => {
    if (!isOwn) navigation.leave();
  }, [isOwn, navigation]);
  return isOwn;
}
