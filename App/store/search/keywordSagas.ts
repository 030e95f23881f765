/*
 * Loads the data around a search: hot and top keywords, suggestions while typing, CMS pages,
 * brands and addresses. Workers that write a shared piece of state take a ticket from
 * `requests.start` before their call, and store the answer only while that ticket is the newest of
 * its name. Lookups for a single caller skip the store and go through `passOutcome` to callbacks.
 * `getHotKeywords` reads the CMS response that `getCmsResponse` stores, so that response has to be
 * there first for the shop's own keywords to appear.
 */
import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { inLanguage } from '@/i18n';
import type { MaterialBid } from '@/services/home/advertising';
import { ProductApi } from '@/services/product/ProductApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../base/ignoringErrors';
import { materialDomainOf, getMaterialFullAd, getMaterialToken } from '../home/materialSagas';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import SearchActions, { type HotKeywordComponent } from './slice';

type Action<Name extends keyof typeof SearchActions> = Omit<ReturnType<(typeof SearchActions)[Name]>, 'type'>;

/** Typing sends many requests, and a change of language repeats them, so only the newest answer is kept. */
const requests = createLatestGuard();

/**
 * A bid without a title, a landing page or a click event gives undefined, because the keyword
 * could not be named, opened or tracked. The event for showing it is optional. The token is kept
 * with the keyword, as it belongs to the request that returned the bid.
 */
function toHotKeyword({ adm, cm, pm }: MaterialBid, accessToken?: string): HotKeywordComponent | undefined {
  if (!adm?.title || !adm.landing_page || !cm?.[0]) return undefined;
  return {
    linkName: adm.title,
    url: adm.landing_page,
    onClickEvent: cm[0],
    onShowEvent: pm?.[0],
    accessToken,
    creative_name: adm.creative_name,
    page_category: adm.page_category ?? '',
    page_index: adm.page_index ?? 0,
  };
}

/** Advertised keywords are inserted after this many of the shop's own. */
const OWN_FIRST = 4;
/**
 * Gives undefined for a missing component and for a name that is empty or not a string, so readers
 * of the list have a single case to check.
 */
const nameOf = (component?: HotKeywordComponent) =>
  typeof component?.linkName === 'string' && component.linkName ? component.linkName : undefined;

/**
 * Rebuilds both lists from the CMS response in the store instead of extending them, so a repeated
 * call cannot add the same advertisement twice.
 */
function* storeHotKeywords(ads: readonly (HotKeywordComponent | undefined)[]) {
  const { cmsResponse } = yield* select(({ search }: RootState) => search);
  const slot = cmsResponse?.contentSlots?.contentSlot?.find(({ slotId }) => slotId === 'HotKeywordItemSlot');
  const ownKeywords = (slot?.components?.component ?? []) as readonly HotKeywordComponent[];
  const names = ownKeywords.map(nameOf);
  // The two lists are not parallel. With seven own keywords and one advertised, the advertised
  // name is at index 4 of `hotKeywords`, but its component is at index 7 of
  // `hotKeywordComponents`. Look a component up by its name, not by its index.
  yield* put(
    SearchActions.getHotKeywordsSuccess({
      hotKeywords: [...names.slice(0, OWN_FIRST), ...ads.map(nameOf), ...names.slice(OWN_FIRST)],
      hotKeywordComponents: [...ownKeywords, ...ads.filter((ad) => ad !== undefined)],
    }),
  );
}

/** Stores the keywords that the shop recommends, and adds the advertised ones when they arrive. */
export const getHotKeywords = ignoringErrors(function* () {
  // Taken before the first step that can wait, so a later run makes the advertisements of this one
  // outdated.
  const isNewest = requests.start('hot');
  yield* storeHotKeywords([]);
  const { config } = (yield* select(({ base }: RootState) => base.buConfig)) ?? {};
  // Without the setting or a token there is no request for advertisements, and the shop's own
  // keywords stay as stored above.
  const token = config?.SEARCH_HOTKEY_ENABLE ? yield* getMaterialToken() : undefined;
  const answer = token ? yield* getMaterialFullAd(materialDomainOf(config), token, 'HotKeyWordPage') : undefined;
  const bids = answer?.data?.seatbid?.[0]?.bid ?? [];
  if (bids.length > 0 && isNewest()) yield* storeHotKeywords(bids.map((bid) => toHotKeyword(bid, token)));
});

const loadTopTen = ignoringErrors(function* ({ data }: Action<'getTopTenKeywords'>) {
  const isNewest = requests.start('top ten');
  const lang = inLanguage({ en: 'en', zt: 'zh_hk' });
  const answer = yield* call(ProductApi.getTopTenKeywords, { lang, buConfig: data });
  // An empty answer leaves the former keywords in place.
  if (answer && isNewest()) yield* put(SearchActions.getTopTenKeywordsSuccess(answer.keywords));
});
/**
 * `loadTopTen` absorbs its errors, so the overlay is hidden after a failure as well.
 */
export function* getTopTenKeywords(action: Action<'getTopTenKeywords'>) {
  yield* loadTopTen(action);
  Loading.hidden();
}

// Suggestions while the shopper types

export const getKeywordSuggestion = ignoringErrors(function* ({ params }: Action<'getKeywordSuggestion'>) {
  // Shares its ticket name with `getProductSearchKeyword`: starting either one makes a pending
  // answer of the other outdated.
  const isNewest = requests.start('typing');
  const { data } = yield* call(ProductApi.getKeywordSuggestion, params);
  const found = data.autocompleteSuggestionDatas;
  if (Array.isArray(found) && isNewest()) yield* put(SearchActions.getKeywordSuggestionSuccess(found));
});

/**
 * The callback receives every successful answer, even one too old for the store. A thrown value
 * that is not an `Error` goes to `onFailure`; an `Error` is thrown on without that call.
 */
export function* getProductSearchKeyword({ payload, onSuccess, onFailure }: Action<'getProductSearchKeyword'>) {
  const isNewest = requests.start('typing');
  try {
    const answer = yield* call(ProductApi.getProductSearchKeyword, payload.text, payload.flagshipCode);
    if (isNewest()) yield* put(SearchActions.getProductSearchKeywordSuccess(answer.suggestions ?? []));
    onSuccess?.(answer);
  } catch (error) {
    if (error instanceof Error) throw error;
    onFailure?.(error);
  }
}

const suggestKeywords = ignoringErrors(function* (keywords: string, isNewest: () => boolean) {
  const { data } = yield* call(ProductApi.searchByAssociation, { keywords });
  if (isNewest()) yield* put(SearchActions.setAssociationInfo(data));
});
/**
 * The ticket is created here and handed to `suggestKeywords`, because the loading flag below needs
 * the same check as the answer.
 */
export function* searchByAssociation({ keywords }: Action<'searchByAssociation'>) {
  const isNewest = requests.start('association');
  yield* put(SearchActions.setSearchLoading(true));
  yield* suggestKeywords(keywords, isNewest);
  // Reached after a failure too, since `suggestKeywords` absorbs it. An overtaken request leaves
  // the flag alone, as the newer one is still loading.
  if (isNewest()) yield* put(SearchActions.setSearchLoading(false));
}

// CMS pages

export const getCmsResponse = ignoringErrors(function* () {
  const isNewest = requests.start('page');
  const cmsResponse = yield* call(ProductApi.getCmsResponse);
  if (isNewest()) yield* put(SearchActions.getCmsResponseSuccess({ cmsResponse }));
});

/** Stores the outcome for each page, so that a failed one can be requested again. */
export function* getCmsResponseByPage({ cacheKey, pageLabelOrId, lang }: Action<'getCmsResponseByPage'>) {
  // A failed call gives undefined here, which selects the failure action below. No ticket is
  // needed, because each outcome is stored under its own `cacheKey`.
  const cmsResponse = yield* ignoringErrors(() => call(ProductApi.getCmsResponseByPage, { pageLabelOrId, lang }))();
  yield* put(
    cmsResponse
      ? SearchActions.getCmsResponseByPageSuccess({ cacheKey, cmsResponse })
      : SearchActions.getCmsResponseByPageFailure({ cacheKey }),
  );
}

// Answers that are only passed to the caller

interface Outcomes<Answer> {
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}
/**
 * The request has not started when it is passed in. It runs at the `yield*` inside the `try`, so
 * its errors are caught here and not in the worker that created it.
 */
function* passOutcome<Answer>(request: SagaGenerator<Answer>, { onSuccess, onFailure }: Outcomes<Answer>) {
  try {
    onSuccess?.(yield* request);
  } catch (error) {
    if (error instanceof Error) throw error;
    onFailure?.(error);
  }
}

export function* getBrandDirectDetails({ payload }: Action<'getBrandDirectDetails'>) {
  yield* passOutcome(call(ProductApi.getBrandDirectDetails, payload.payload), payload);
}
export function* getBrandsFromSolr({ payload }: Action<'getBrandsFromSolr'>) {
  yield* passOutcome(call(ProductApi.getBrandsFromSolr, payload.payload), payload);
}
/**
 * What remains besides `data` are the callbacks, which is the shape `passOutcome` expects.
 */
export function* getSmartAddressDetail({ data, ...outcomes }: Action<'getSmartAddressDetail'>) {
  yield* passOutcome(call(ProductApi.getSmartAddressDetail, data), outcomes);
}

type StreetQuery = Action<'getSmartAddressSuggestions'>['data'];
const suggestStreets = ignoringErrors(function* (data: StreetQuery, isNewest: () => boolean) {
  const { addresses } = yield* call(ProductApi.getSmartAddressSuggestions, data);
  if (isNewest()) yield* put(SearchActions.getSmartAddressSuggestionsSuccess(addresses));
});
/**
 * Works like `searchByAssociation`: one ticket guards both the addresses and the end of the
 * loading state.
 */
export function* getSmartAddressSuggestions({ data }: Action<'getSmartAddressSuggestions'>) {
  const isNewest = requests.start('address');
  yield* put(SearchActions.setSearchLoading(true));
  yield* suggestStreets(data, isNewest);
  if (isNewest()) yield* put(SearchActions.setSearchLoading(false));
}

export const workers = {
  getHotKeywords,
  getTopTenKeywords,
  getKeywordSuggestion,
  getProductSearchKeyword,
  searchByAssociation,
  getCmsResponse,
  getCmsResponseByPage,
  getBrandDirectDetails,
  getBrandsFromSolr,
  getSmartAddressDetail,
  getSmartAddressSuggestions,
} satisfies Workers<typeof SearchActions>;
