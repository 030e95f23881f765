import type { ReactNode } from 'react';
import { useClosedKeyboard } from '@/components/keyboard/useClosedKeyboard';
import { Modal } from '../Modal';
import type { PopupFrameOptions } from '../ModalContent';
import { SheetPanel, type SheetOptions } from './SheetPanel';

interface Props extends SheetOptions, Pick<PopupFrameOptions, 'role'> {
  show?: boolean;
  maskOpacity?: number;
  children?: ReactNode;
}

/**
 * A bottom sheet that its parent opens and closes through `show`. Its content keeps the props from when the sheet
 * opened, so it has to read the store or keep its own state to change.
 */
export function ConfirmActionSheet({ children, ...props }: Props) {
  useClosedKeyboard(props.show);
  return (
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
}
