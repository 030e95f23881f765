import { EnvConfig } from '../../App/config/EnvConfig';
import { localTime, midnight } from '../clock';
import { inLanguage, type Language } from '../language';
import { countdownImagePath } from '../orders/routes';
import data from './advertisements.json';
import { bannerPath } from './expand';

const activePeriod = () => ({ startDate: localTime(midnight(-7)), endDate: localTime(midnight(7)) });
const appLink = (link: string) => EnvConfig.DEEP_LINK_SCHEME + link;

/**
 * The shop's own advertisements that are currently running. `origin` is the URL at which the app reaches this server.
 */
export function advertisementsIn(language: Language, origin: string) {
  const { fullScreen, film, campaign, banners } = data;
  const pictures = [...(fullScreen.on ? [fullScreen] : []), ...banners].map(({ type, title, banner, ...ad }) => ({
    type,
    title: title[language],
    image: bannerPath(banner, language),
    ladingTarget: appLink(ad.opens),
    ...activePeriod(),
    ...('hideSplashAdTime' in ad && { hideSplashAdTime: ad.hideSplashAdTime, lastUpdatedBanner: banner }),
  }));
  // Background images for the countdown that invites shoppers to add to an order.
  const invitations = ['SECTION_BANNER_AD', 'THANKYOU_PAGE_BANNER_AD'].map((type) => ({
    type,
    title: '',
    image: countdownImagePath(language),
    ...activePeriod(),
  }));
  // A campaign only pops up if there is also a film as a fallback.
  const films = film.on || campaign.on ? [film] : [];
  return [
    ...pictures,
    ...invitations,
    ...films.map(({ type, title, opens: link }) => ({
      type,
      title: title[language],
      image: `${origin}/medias/home/film.mp4`,
      ladingTarget: appLink(link),
      ...activePeriod(),
    })),
  ];
}

/** The campaign that pops up over the home page, in the slot where the app looks for it. */
export function campaignPopupPage(language: Language) {
  const { on, banner, opens: link, ...campaign } = data.campaign;
  const picture = { url: bannerPath(banner, language), code: banner };
  const component = {
    ...(inLanguage(campaign, language) as object),
    ...activePeriod(),
    creationTimeFromExternalSystem: localTime(midnight(-7)),
    shouldDisplayMediaOnApp: true,
    mediaForApp: picture,
    media: picture,
    appLink: appLink(link),
  };
  return {
    contentSlots: {
      contentSlot: [
        {
          position: 'Web3PopupBanner',
          slotId: 'Web3RevisedPopupBannerSlot',
          components: { component: on ? [component] : [] },
        },
      ],
    },
  };
}
