interface FontFile {
  fontFileName: string;
  extension?: string;
}

/** CSS that lets a web page use one of the app's fonts. */
export const generateAssetFontCss = ({ fontFileName, extension = 'ttf' }: FontFile) =>
  `@font-face {
  font-family: "${fontFileName}";
  src: local("${fontFileName}"), url("file:///android_asset/fonts/${fontFileName}.${extension}");
}`;

/** Wraps HTML from the server in a page. It must be shown with scripts disabled. */
export const customHTML = ({ body, textColor }: { body: string; textColor?: string }) => `<!doctype html>
<html>
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, minimum-scale=1, user-scalable=no">
    <style>
      ${generateAssetFontCss({ fontFileName: 'Roboto-Regular' })}
      body { font-family: "Roboto-Regular", sans-serif; ${textColor ? `color: ${textColor}; ` : ''}font-size: 14px; line-height: 18px; }
      img { width: 100%; }
    </style>
  </head>
  <body style="margin: 0 !important; padding: 0 !important">${body}</body>
</html>`;
