import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { DeviceStore } from '@/platform/storage';
import type { RootState } from '@/store/reducers';

const KEY = 'shouldShowTooltip';

/** Whether to tell of the scanner: until somebody does not want to hear of it any more. */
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
    /** Also for later visits. */
    dismiss: () => {
      setOpen(false);
      DeviceStore.setItem(KEY, JSON.stringify(false)).catch(() => undefined);
    },
  }));
  const isShown = isOpen && canScan;
  return useMemo(() => ({ isOpen: isShown, ...actions }), [isShown, actions]);
}
