import { APP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { bannerPath } from '../home/expand';
import { inLanguage, languageOf, type Language } from '../language';
import { sendImage } from '../product/media';
import { emojiDataUrl, emojiFileName, svgText } from '../product/pictures';
import { questions, steps, terms } from './introduction.json';

const WIDTH = 390;
const STEP = 96;

const drawSteps = (language: Language) =>
  steps.list
    .map((step, index) => {
      const y = index * STEP;
      return `<rect x="16" y="${y + 8}" width="358" height="80" rx="16" fill="#FFF3CC"/>
        <image x="32" y="${y + 20}" width="56" height="56" href="${emojiDataUrl(emojiFileName(step.art))}"/>
        ${svgText(`${index + 1}. ${step[language]}`, { x: 232, y: y + 54, width: 260 }, 17, '#3E3E3E', 700)}`;
    })
    .join('');

/** The express shop's introduction for new shoppers. */
export function expressIntroductionRoutes({ app, commerce }: Hosts) {
  app.get(`${APP_SCHEMA}/pageComponent/list`, (c, next) => {
    if (c.req.query('type') !== 'ExpressIntroduction') return next();
    const language = languageOf(c);
    const conditions = terms.list.map((title) => ({ title }));
    const parts = [
      // Without text, because the close button of the page is over the image.
      { type: 'EXPRESS_BANNER', image: bannerPath('rider') },
      { type: 'EXPRESS_STEPS', title: steps.title, image: `/medias/express/steps-${language}.svg` },
      { type: 'EXPRESS_FAQ', title: questions.title, subComponent: questions.list },
      {
        type: 'EXPRESS_TNC',
        title: terms.title,
        subTitle: terms.subTitle,
        subComponent: [{ title: terms.general, subComponentChildVOList: conditions }],
      },
    ];
    return Promise.resolve(c.json({ data: [{ id: 1, pageComponentVOList: inLanguage(parts, language) }] }));
  });
  commerce.get('/medias/express/:name{steps-(EN|ZT)\\.svg}', (c) =>
    sendImage(c, drawSteps(c.req.param('name').includes('ZT') ? 'ZT' : 'EN'), [WIDTH, steps.list.length * STEP]),
  );
}
