import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { CmsApi } from '@/services/home/CmsApi';
import type { ApiError } from '@/services/http/options';
import type { RootState } from '@/store/reducers';
import { shouldDisplayAd } from './popupFrequency';

/** The store's data about full-screen advertisements. */
export type AdRecords = Pick<
  RootState['customModuleStore'],
  'fullScreenAd' | 'ridaVideoFullScreenAd' | 'insiderfullScreenAd'
>;

export type AdMedia =
  | { kind: 'image' | 'video'; uri: string; /** Used if the advertisement itself has no target. */ target?: string }
  | { kind: 'popup' }
  /** There is nothing to show. */
  | { kind: 'none' };

/** The shop's own video or image, which is the fallback for all others. */
function readVideoAd({ ridaVideoFullScreenAd: ad }: AdRecords): AdMedia {
  if (!ad?.image) return { kind: 'none' };
  return { kind: ad.type === 'SPLASH_VIDEO_AD' ? 'video' : 'image', uri: ad.image, target: ad.ladingTarget };
}

/** Replaces a video that can't be played. */
export const fallbackMedia = (records: AdRecords): AdMedia =>
  records.fullScreenAd.image ? { kind: 'image', uri: records.fullScreenAd.image } : readVideoAd(records);

/** Has MP4 videos converted to a format that can be streamed. */
async function playableUrl(videoUrl: string) {
  if (!videoUrl.includes('.mp4')) return videoUrl;
  try {
    return (await CmsApi.callConvertVideoToTs({ videoUrl })).data?.tsUrl;
  } catch (error) {
    const { message, code } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
    return undefined;
  }
}

/** An advertiser's video or image, else a campaign popup if one is due, else the shop's own video or image. */
export async function chooseMedia(records: AdRecords): Promise<AdMedia> {
  const { fullScreenAd, insiderfullScreenAd: campaign } = records;
  if (fullScreenAd.fromAdVideo) {
    const uri = await playableUrl(fullScreenAd.fromAdVideo);
    return uri ? { kind: 'video', uri } : fallbackMedia(records);
  }
  if (fullScreenAd.image) return { kind: 'image', uri: fullScreenAd.image };
  return campaign && (await shouldDisplayAd(campaign.uid)) ? { kind: 'popup' } : readVideoAd(records);
}
