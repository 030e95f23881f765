import type { Ref } from 'react';

/** The supported barcode types, each with its name on phones and in browsers. */
export const barcodeTypes = {
  'code-128': ['code128', 'code_128'],
  'code-39': ['code39', 'code_39'],
  'code-93': ['code93', 'code_93'],
  'ean-13': ['ean13', 'ean_13'],
  'ean-8': ['ean8', 'ean_8'],
  itf: ['itf14', 'itf'],
  qr: ['qr', 'qr_code'],
  'pdf-417': ['pdf417', 'pdf417'],
  aztec: ['aztec', 'aztec'],
  'data-matrix': ['datamatrix', 'data_matrix'],
} as const;
export type BarcodeType = keyof typeof barcodeTypes;

/** Converts a device's name for a barcode type to ours. */
export const barcodeTypeOf = (name: string) =>
  (Object.keys(barcodeTypes) as BarcodeType[]).find((type) => barcodeTypes[type].some((other) => other === name));

export interface Code {
  value: string;
  type?: BarcodeType;
  /** Time of the previous scan. Undefined on phones, which scan continuously. */
  lookedAt?: number;
}

export interface CameraHandle {
  /** Returns the URI of a photo, which the caller has to delete. */
  takePhoto: () => Promise<string>;
}

export interface CameraProps {
  ref?: Ref<CameraHandle>;
  isTorchOn: boolean;
  /** Whether photos can be taken. The camera needs a moment to start. */
  onReady?: (isReady: boolean) => void;
  /** Called for each code while it is in view, several times a second. */
  onCode?: (code: Code) => void;
  /** There is no camera image: the shopper has refused permission, or there is no camera. */
  onFailed: (reason: 'refused' | 'missing') => void;
}
