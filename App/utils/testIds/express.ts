export const expressTestIds = [
  // The header
  'deliveryExpressModeButtonHeaderDialogBackSearch',
  'deliveryExpressModeButtonHeaderDialogCancel',
  'deliveryExpressModeButtonHeaderDialogCloseSearch',
  'deliveryExpressModeButtonHeaderDialogConfirm',
  'deliveryExpressModeButtonHeaderDialogConfirmSearch',
] as const;
