import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { DeviceStore } from '@/platform/storage';
import type { RootState } from '@/store/reducers';

const KEY = 'shouldShowTooltip';

/** Whether to show the tooltip about scanning receipts. The shopper can dismiss it for good. */
export function useScanTooltip() {
  const canScan = useSelector(({ base }: RootState) => base.buConfig?.IMAGE_SEARCH?.IS_RECEIPT_SEARCH_ENABLE === true);
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    DeviceStore.getItem(KEY).then(
      (saved) => setOpen(saved !== 'false'),
      () => undefined,
    );
  }, []);
  const [actions] = useState(() => ({
    hide: () => setOpen(false),
    /** Hides it on later visits, too. */
    dismiss: () => {
      setOpen(false);
      DeviceStore.setItem(KEY, JSON.stringify(false)).catch(() => undefined);
    },
  }));
  const isShown = isOpen && canScan;
  return useMemo(() => ({ isOpen: isShown, ...actions }), [isShown, actions]);
}
