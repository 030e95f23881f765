import { getCookie } from 'hono/cookie';
import qrcode from 'qrcode-generator';
import { APP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { readEncrypted } from '../encrypted';
import { languageOf, type Language } from '../language';
import { barcodeOf, barsOf } from '../product/barcodes';
import { findProduct, products } from '../product/catalogue';
import { sendImage } from '../product/media';
import { emojiDataUrl, emojiFileName, svgText } from '../product/pictures';
import { search } from '../product/search';
import lines from './receipt.json';
import steps from './tutorial.json';

const LONG = 60;
const STEP = [382, 220];

/** The text of a receipt's line: a product's name, other words, or undefined if it is unreadable. */
function readLine(text: (typeof lines)[number], language: Language) {
  if (typeof text === 'object') return text?.[language];
  return findProduct(text)?.name[language] ?? text;
}

function drawStep(stepIndex: number, language: Language) {
  const step = steps[stepIndex];
  if (!step) return undefined;
  const textArea = { x: 191, y: 196, width: 330 };
  return `<rect x="6" width="370" height="220" rx="12" fill="#E3EBFC"/>
    <image x="126" y="20" width="130" height="130" href="${emojiDataUrl(emojiFileName(step.art))}"/>
    ${svgText(`${stepIndex + 1}. ${step[language]}`, textArea, 18, '#3F5AB5', 700)}`;
}

/** Image search and receipt scanning. The images are ignored, so the results are always the same. */
export function scanningRoutes({ app, commerce }: Hosts) {
  app.post(`${APP_SCHEMA}/products/imageSearch`, async (c) => {
    const { image } = await readEncrypted<{ image?: string }>(c);
    if (!image) return c.json({ status: { code: 1001 } });
    const request = { currentPage: 0, pageSize: 8, ignoreSort: false, filterOOS: false, ignoreSpellCheck: true };
    return c.json({ status: { code: 1000 }, data: search({ ...request, query: '' }, languageOf(c)).products });
  });

  app.post('/ocr/uploadReceipt', async (c) => {
    const { file_content = '' } = await c.req.json<{ file_content?: string }>();
    const receiptKind = getCookie(c, 'sandbox-receipt');
    if (receiptKind === 'unreadable' || !/^data:[^;]+;base64, ./.test(file_content))
      return c.json({ status: { code: 1201, message: 'No receipt' } }, 400);
    const language = languageOf(c);
    const long = products.filter(({ isOption }) => !isOption).slice(0, LONG);
    const names =
      receiptKind === 'long' ? long.map(({ name }) => name[language]) : lines.map((text) => readLine(text, language));
    return c.json({ data: { products: names.map((scannedName) => ({ scannedName })) } });
  });

  app.get(`${APP_SCHEMA}/pageComponent/list`, (c, next) => {
    if (c.req.query('type') !== 'ScanReceiptTutorial') return next();
    const pictures = steps.map((_, at) => ({ id: at, image: `/medias/scanning/${at}-${languageOf(c)}.svg` }));
    return c.json({ data: [{ id: 1, pageComponentVOList: [{ subComponent: pictures }] }] });
  });
  commerce.get('/medias/scanning/:name{\\d-(EN|ZT)\\.svg}', (c) => {
    const [at, language] = c.req.param('name').replace('.svg', '').split('-');
    return sendImage(c, drawStep(Number(at), language === 'ZT' ? 'ZT' : 'EN'), STEP);
  });

  // Codes to hold in front of the camera, on another screen.
  commerce.get('/medias/stores/:name{\\d+\\.svg}', (c) => {
    const code = qrcode(0, 'M');
    code.addData(`zuvar://scanstore/${c.req.param('name').replace('.svg', '')}`);
    code.make();
    return c.body(code.createSvgTag({ scalable: true }), 200, { 'Content-Type': 'image/svg+xml' });
  });
  commerce.get('/medias/barcodes/:name{\\d+\\.svg}', (c) => {
    const barcode = barcodeOf(c.req.param('name').replace('.svg', ''));
    const bars = Array.from(barsOf(barcode), (bar, at) => (bar === '1' ? `M${at + 12} 10h1v60h-1z` : '')).join('');
    const number = `<text x="59" y="82" font-size="10">${barcode}</text>`;
    return sendImage(c, `<path fill="#fff" d="M0 0H119V90H0Z"/><path d="${bars}"/>${number}`, [119, 90]);
  });
}
