import { SCALE_MAX_WIDTH } from '@/components/theme';

/** Phones enlarge the text of pages with the system's font size, which our layouts do not expect. */
export const TEXT_SIZE_ADJUST_CSS = '-webkit-text-size-adjust: 100%; text-size-adjust: 100%;';

export const disableTextSizeAdjustScript = `
(function () {
  var id = 'app-text-size-adjust';
  if (document.getElementById(id)) return;
  var style = document.createElement('style');
  style.id = id;
  style.textContent = 'html, body { ${TEXT_SIZE_ADJUST_CSS} }';
  (document.head || document.documentElement).appendChild(style);
})();
true;`;

export const FIXED_SCALE_VIEWPORT_META =
  '<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, minimum-scale=1, user-scalable=no">';

export const HOW_TO_USE_IMAGE_MAX_WIDTH = SCALE_MAX_WIDTH;

const paragraphs = (content: string) =>
  content.includes('\n')
    ? content
        .split(/\r?\n/)
        .map((line) => `<p>${line}</p>`)
        .join('')
    : content;

/** A page for a text from the server, which may contain HTML. */
export const createHtml = (content: string, script = '', style = '') => `<!doctype html>
<html>
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, minimal-ui, initial-scale=1, maximum-scale=1, minimum-scale=1, user-scalable=yes">
    <style>
      ul, ol { margin-left: -10px; }
      html, body { margin: 0; padding: 0; ${TEXT_SIZE_ADJUST_CSS} }
      ${style}
    </style>
  </head>
  <body>
    <div style="padding: 0 0.5rem">${paragraphs(content)}</div>
    <script>${script}</script>
  </body>
</html>`;

const escapeAttribute = (value: string) => value.replace(/[&"<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

interface HowToUse {
  imageUrl: string;
  header?: string;
  footer?: string;
  style?: string;
}

/** A page with instructions in one tall image. */
export const createHowToUseImageHtml = ({ imageUrl, header = '', footer = '', style = '' }: HowToUse) =>
  `${FIXED_SCALE_VIEWPORT_META}
${header}
<img class="howToUseImage" src="${escapeAttribute(imageUrl)}" width="100%" height="auto">
${footer}
<style>
  html, body { ${TEXT_SIZE_ADJUST_CSS} }
  .howToUseImage { display: block; width: 100%; max-width: ${HOW_TO_USE_IMAGE_MAX_WIDTH}px; height: auto; margin: 0 auto; }
  ${style}
</style>`;
