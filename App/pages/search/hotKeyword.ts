import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { callWhenMaterialFullScreenAdOnclick } from '@/analytics/events/promotions';
import { runAfterSearchFocusReleased } from '@/components/search/SearchFocusHelpers';
import { handleFullScreenAdLink, handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import AppStore from '@/store/AppStore';

/** A second tap within this time (ms) is ignored. */
const DOUBLE_TAP_TIME = 500;
let openedAt = -Infinity;

/** Opens the page that a suggested keyword links to, and returns whether it links to one. */
export function openHotKeyword(words: string) {
  const { hotKeywordComponents } = AppStore.getState().search;
  const keyword = hotKeywordComponents.find(
    ({ linkName, url }) => linkName === words && url && url.toLowerCase() !== 'empty',
  );
  if (!keyword) return false;
  if (performance.now() - openedAt < DOUBLE_TAP_TIME) return true;
  openedAt = performance.now();
  const { url, onClickEvent, accessToken, page_category = '', page_index = 0, creative_name } = keyword;
  if (onClickEvent && accessToken) {
    const page = page_category.toLowerCase();
    const slot = { creative_slot: `${page}_${page}_${page_index}`, promotion_name: creative_name };
    callWhenMaterialFullScreenAdOnclick(onClickEvent, accessToken, slot);
  }
  FAEventLogger.sendScreenViewEvent(
    { screen_class: 'search', screen_name: `search_${words}`, content_group: 'search' },
    false,
  );
  runAfterSearchFocusReleased(() => {
    if (accessToken) handleFullScreenAdLink(url);
    else handleModuleLink({ params: { contentType: 'HOTSEARCHURL', value: url } });
  });
  return true;
}
