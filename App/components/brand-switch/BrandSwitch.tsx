import { useEffect, useState, type ComponentType } from 'react';
import { reportError } from '@/platform/errors';
import { BrandSwitchVisibility } from './BrandSwitchVisibility';

/** An overlay to select one of the group's shops, which has no other effect. Its code loads when it first opens. */
export function BrandSwitch() {
  const [isVisible, setIsVisible] = useState(BrandSwitchVisibility.isVisible);
  const [Ring, setRing] = useState<ComponentType>();
  useEffect(() => BrandSwitchVisibility.init(setIsVisible), []);
  useEffect(() => {
    if (!isVisible) return;
    import('./BrandRing').then(
      ({ BrandRing }) => setRing(() => BrandRing),
      (error: unknown) => {
        BrandSwitchVisibility.hide();
        reportError(error, 'brand switch');
      },
    );
  }, [isVisible]);
  return isVisible && Ring ? <Ring /> : null;
}
