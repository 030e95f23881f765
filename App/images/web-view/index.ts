export const webViewImages = {};
