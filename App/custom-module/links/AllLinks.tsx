import type { ComponentProps } from 'react';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { NavigationModuleBottomSheetContent } from './NavigationModuleBottomSheetContent';

type Props = ComponentProps<typeof NavigationModuleBottomSheetContent> & { onClosed: () => void };

/** The bottom sheet with all quick links. */
export const AllLinks = ({ onClosed, ...links }: Props) => (
  <AutoOpenSheet snapPoints={['80%']} onClosed={onClosed}>
    <NavigationModuleBottomSheetContent {...links} />
  </AutoOpenSheet>
);
