import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { RootState } from '@/store/reducers';

/**
 * A screen's data belongs to the member who opened it. If another member logs in, or the login ends, the
 * screen goes. Until then it may draw: the result says so.
 */
export function useOwner() {
  const navigation = useAppNavigation();
  const member = useSelector(({ base }: RootState) => (base.isLogin && base.profileInfo?.uid) || '');
  const [owner, setOwner] = useState(member);
  // A link may open the screen before the profile is there.
  if (!owner && member) setOwner(member);
  const isOwn = !owner || owner === member;
  useEffect(() => {
    if (!isOwn) navigation.leave();
  }, [isOwn, navigation]);
  return isOwn;
}
