import type { ComponentProps } from 'react';
import { BriefSheet } from '@/components/sheet/BriefSheet';
import { NavigationModuleBottomSheetContent } from './NavigationModuleBottomSheetContent';

type Props = ComponentProps<typeof NavigationModuleBottomSheetContent> & { onClosed: () => void };

/** The bottom sheet with all quick links. */
export const AllLinks = ({ onClosed, ...links }: Props) => (
  <BriefSheet snapPoints={['80%']} onClosed={onClosed}>
    <NavigationModuleBottomSheetContent {...links} />
  </BriefSheet>
);
