import type { Hono } from 'hono';
import { html } from 'hono/html';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import { page } from '../web-view/page';
import data from './data.json';
import type { OrderBook } from './orderBook';

interface Answers {
  orderCode?: string;
  rating?: number;
  comment?: string;
  feedback?: string;
  deliveryCommentTag?: string;
}

/** Members' feedback on deliveries. */
export function surveyRoutes(commerce: Hono, members: Members, orderBook: OrderBook) {
  const platform = commerce.basePath(K7_SCHEMA);
  platform.post(
    '/order/deliveryServiceReview',
    members.only(async (c, member) => {
      const { orderCode = '', rating, comment: feedback } = await c.req.json<Answers>();
      const order = orderBook.find(member, orderCode);
      if (order) order.survey = { rating, feedback };
      return c.json({ responseStatus: order ? 'SUCCESS' : 'FAILED' });
    }),
  );
  platform.post(
    '/order/submitConsent',
    members.only((c) => c.json({ responseStatus: 'SUCCESS' })),
  );
  platform.post(
    '/users/current/submitInstantSurvey',
    members.only((c) => c.json({})),
  );
  platform.post('/users/current/forms/checkoutInstantSurveyForm/submit', async (c, next) => {
    const { orderCode = '', rating, feedback, deliveryCommentTag } = await c.req.json<Answers>();
    const caller = members.caller(c);
    const order = caller && caller !== 'expired' ? orderBook.find(caller, orderCode) : undefined;
    if (order) order.survey = { rating, feedback, deliveryCommentTag };
    await next();
  });
  commerce.get('/survey', (c) => {
    const language = c.req.query('lang') === 'en' ? 'EN' : 'ZT';
    const { title, text } = data.survey;
    return c.html(
      page(
        language,
        title[language],
        html`<h1>${title[language]}</h1>
          <p>${text[language]}</p>`,
      ),
    );
  });
}
