import { html } from 'hono/html';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { localTime, midnightAfterStart } from '../clock';
import { bannerPath } from '../home/expand';
import { inLanguage, languageOf, type Language } from '../language';
import { findProduct } from '../product/catalogue';
import { iconPath, productPath } from '../product/media';
import { page } from '../web-view/page';
import data from './stamps.json';

const picture = (url: string) => ({ media: { url } });

/** A stamp campaign with its rewards, and the member's number of stamps. */
function campaignRecord(campaign: (typeof data.campaigns)[number], { stamps }: Member, language: Language) {
  const { banner, art, rewards, dollars, categories, ...fields } = campaign;
  return {
    ...(inLanguage(fields, language) as object),
    id: campaign.estampCampaignCode,
    EStampEarnCampaignStartDate: localTime(midnightAfterStart(-30)),
    EStampEarnCampaignEndDate: localTime(midnightAfterStart(40) - 1000),
    banner: picture(bannerPath(banner, language)),
    campaignCrmNMedia: [
      {
        pointLogo: picture(iconPath(art)),
        crmAccountInformation: { balance: stamps?.[campaign.estampCampaignCode] ?? 0 },
      },
    ],
    otherRedeemProducts: rewards.flatMap((code) => {
      const product = findProduct(code);
      return product ? [{ name: product.name[language], images: [picture(productPath(code, 0))] }] : [];
    }),
  };
}

/** The stamp cards, which are the same for all members who have any. */
export const stampCards = (language: Language) =>
  data.cards.map(({ name, art, begin, end, point }, index) => {
    const from = localTime(midnightAfterStart(begin));
    const to = localTime(midnightAfterStart(end) - 1000);
    return {
      name: name[language],
      point,
      iconLink: iconPath(art),
      earnPeriodStartDate: from,
      earnPeriodEndDate: to,
      expirationStartDate: from,
      expirationEndDate: to,
      redirectLinkForApp: `/stamp-cards/${language}/${index}`,
    };
  });

const ABOUT = {
  EN: 'Show your member code at the till: each cup or loaf earns a stamp, and the tenth is free.',
  ZT: '付款時出示會員碼，每杯咖啡或每個麵包可獲一個印花，第十份免費。',
};

export function stampRoutes({ commerce }: Hosts, { only }: Members) {
  commerce.get('/stamp-cards/:language/:at', (c) => {
    const language = c.req.param('language') === 'EN' ? 'EN' : 'ZT';
    const title = data.cards[Number(c.req.param('at'))]?.title[language];
    return title
      ? c.html(
          page(
            language,
            title,
            html`<h1>${title}</h1>
              <p>${ABOUT[language]}</p>`,
          ),
        )
      : c.notFound();
  });
  const campaigns = commerce.basePath(`${K7_SCHEMA}/estampcampaign`);
  campaigns.get(
    '/list',
    only((c, member) => c.json({ entries: data.campaigns.map((one) => campaignRecord(one, member, languageOf(c))) })),
  );
  campaigns.get(
    '/:code',
    only((c, member) => {
      const found = data.campaigns.find(({ estampCampaignCode }) => estampCampaignCode === c.req.param('code'));
      return found ? c.json(campaignRecord(found, member, languageOf(c))) : c.notFound();
    }),
  );
}
