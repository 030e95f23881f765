import type { ReactNode } from 'react';
import { Modal } from '../Modal';
import { SheetPanel, type SheetOptions } from './SheetPanel';

interface Props extends SheetOptions {
  show?: boolean;
  backgroundOnPress?: () => void;
  maskOpacity?: number;
  children?: ReactNode;
}

/**
 * A sheet at the lower edge that its owner opens and closes through `show`. What it holds stays as it was when the sheet
 * opened, unless it reads the store or keeps its own state.
 */
export const ConfirmActionSheet = ({ children, ...props }: Props) => (
  <Modal
    {...props}
    animationType="slide"
    align="flex-end"
    // The back key closes it too.
    onBack={props.setShow ?? props.backgroundOnPress}
    content={children}
  >
    {SheetPanel}
  </Modal>
);
