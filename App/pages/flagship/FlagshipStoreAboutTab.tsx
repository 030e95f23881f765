import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { followLink } from '@/components/kit/followLink';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n, inLanguage } from '@/i18n';
import { buildPath } from '@/services/http/paths';
import { StoreMode } from '@/utils/flagship/storeQuery';
import type { StoreId } from './useFlagshipStore';

/** The web shop's "About" page of the store. Links open in other screens, because this one has the store's header. */
export function FlagshipStoreAboutTab({ storeCode, storeMode }: StoreId) {
  const { bottom } = useSafeAreaInsets();
  const shop = `${EnvConfig.WEBSITE_K7_URL.replace(/\/+$/, '')}/${inLanguage({ en: 'en', zt: 'zh-hk' })}`;
  const isBrand = storeMode === StoreMode.FlagshipStore;
  const page = isBrand ? buildPath(shop, 'f', 'about', storeCode) : buildPath(shop, 'lsc', storeCode, 'about');
  return (
    <CustomWebView
      source={{ uri: `${page}?appwebview=true&uiel=Mobile` }}
      accessibilityLabel={I18n.t('flagshipStore.about')}
      // Allows images over plain HTTP, but no scripts.
      mixedContentMode="compatibility"
      textZoom={100}
      injectedJavaScriptBeforeContentLoaded={disableTextSizeAdjustScript}
      injectedJavaScript={disableTextSizeAdjustScript}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!/^https?:/i.test(url) || url.startsWith(page)) return true;
        followLink(url);
        return false;
      }}
      style={[styles.page, { marginBottom: bottom }]}
    />
  );
}

// Android renders some pages only if they are slightly transparent.
const styles = StyleSheet.create({ page: { flex: 1, opacity: 0.99 } });
