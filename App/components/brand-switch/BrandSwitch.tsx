import { useEffect, useState, type ComponentType } from 'react';
import { reportError } from '@/platform/errors';
import { BrandSwitchVisibility } from './BrandSwitchVisibility';

/** An overlay to switch between the group's shops. Its code loads when it is first opened. */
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
