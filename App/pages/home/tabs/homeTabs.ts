/*
 * Turns the shop's configuration into the routes that the home page renders. `homeTabsOf` first
 * joins tabs and quick links into one list and prepares their modules. The function from
 * `createTabRoutesMemo` then resolves that list for a language through `routeOf`, reusing the
 * routes whose content is the same as in the previous call.
 */
import { palette, featureColors } from '@/components/theme';
import type { CustomModuleConfig, HomeTabConfig, ModuleLanguage, QuickLinkItem } from '@/services/home/records';
import { parseModules } from '@/utils/home/moduleConfig';
import { quickLinksOf } from '@/utils/home/quickLinks';
import { analyticsNameOf, readLocalized, unescapeName, type HomeTab, type HomeTabRoute } from '@/utils/home/tabs';

/** Inserts the tabs of the product list as a separate module before it. */
export function transformConfig(modules: CustomModuleConfig[]) {
  const index = modules.findIndex(({ id }) => id === 'verticalProductModule');
  // Changes the array in place, and does nothing if there is no product list or the header is
  // already there, so a second call is harmless. Both modules then share one `config` object.
  if (index < 0 || modules.some(({ id }) => id === 'verticalProductHeader')) return;
  modules.splice(index, 0, { id: 'verticalProductHeader', config: modules[index]?.config });
}

/** The tabs in the shop's order, followed by the quick links. */
export function homeTabsOf(
  homeConfig: readonly HomeTabConfig[],
  promotionButton?: readonly CustomModuleConfig[],
): HomeTab[] {
  const links = quickLinksOf(promotionButton) as readonly QuickLinkItem[];
  return [...homeConfig, ...links].map((tab, index) => {
    // Copied into a new array, because `transformConfig` inserts into it.
    const configJson = [...(parseModules(homeConfig[index]?.configJson) ?? [])];
    transformConfig(configJson);
    return { ...tab, configJson };
  });
}

function routeOf(tab: HomeTab, index: number, lang: ModuleLanguage): HomeTabRoute {
  // The title is the first non-empty one of the name in this language, the text in this language,
  // the Chinese text and the English text. If none is left, the analytics name is used.
  const names = readLocalized(tab.templetNameV2);
  return {
    key: String(index),
    index,
    title: unescapeName(names?.[lang] || tab.text?.[lang] || tab.text?.zt || tab.text?.en) || analyticsNameOf(tab),
    titleEn: names?.en,
    configJson: tab.configJson,
    pageLabelOrId: tab.pageLabelOrId,
    categoryCode: tab.categoryCode ?? '',
    isQuickLink: Boolean(tab.uid),
    params: tab.targetConfigV2?.[lang]?.params ?? {},

    tabIcon: tab.tabIcon || JSON.stringify(tab.uri ?? ''),
    bgColor: tab.tabBgColor,
    tabTextColor: tab.tabTextColor ?? palette.text,
    selectedTabBgColor: tab.selectedTabBgColor ?? palette.accent,
    selectedTabTextColor: tab.selectedTabTextColor ?? featureColors.home.selectedTabText,
    iconBgColor: tab.iconBgColor ?? featureColors.home.tabIcon,
    selectedColor: tab.selectedColor,
    simpleSelectedColor: tab.simpleSelectedColor,
  };
}

/**
 * Returns the tabs in a language. A tab that has not changed stays the same object, so that its page neither re-renders
 * nor reloads when another tab changes.
 */
export function createTabRoutesMemo() {
  let routesByCode = new Map<string, HomeTabRoute>();
  return (tabs: readonly HomeTab[], lang: ModuleLanguage): readonly HomeTabRoute[] => {
    const routes = tabs.map((tab, index): [string, HomeTabRoute] => {
      // Language and position are part of the content because the route depends on both. The
      // position also keeps two identical tabs apart, which would otherwise collapse into one map
      // entry.
      const content = JSON.stringify([lang, index, tab]);
      return [content, routesByCode.get(content) ?? routeOf(tab, index, lang)];
    });
    // Keeps the latest routes alone, so switching the language and back builds new objects. The
    // map preserves the order of the tabs.
    routesByCode = new Map(routes);
    return [...routesByCode.values()];
  };
}
