import { createContext } from 'react';

interface SheetControls {
  /** OK does nothing. */
  disabled: boolean;
  setDisabled: (disabled: boolean) => void;
  /** Of the whole sheet; without it the content decides. */
  height?: number;
  setHeight: (height: number) => void;
}

/** For what a sheet holds: it can hold back the OK button, and ask for a height of its own. */
export const ConfirmActionSheetContext = createContext<SheetControls>({
  disabled: false,
  setDisabled: () => {},
  setHeight: () => {},
});
