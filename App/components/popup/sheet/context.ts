import { createContext } from 'react';

interface SheetControls {
  /** Whether the OK button is disabled. */
  disabled: boolean;
  setDisabled: (disabled: boolean) => void;
  /** The height of the whole sheet. By default, it fits its content. */
  height?: number;
  setHeight: (height: number) => void;
}

/** Lets a sheet's content disable the OK button and set the sheet's height. */
export const ConfirmActionSheetContext = createContext<SheetControls>({
  disabled: false,
  setDisabled: () => {},
  setHeight: () => {},
});
