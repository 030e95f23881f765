import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { createHtml, disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';
import { palette } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n, inLanguage } from '@/i18n';
import { pathOf } from '@/services/http/paths';
import { StoreMode } from '@/utils/flagship/storeQuery';
import type { StoreId } from './useStore';

/** The web shop's page about the store. */
export function FlagshipStoreAboutTab({ storeCode, storeMode }: StoreId) {
  const { bottom } = useSafeAreaInsets();
  const shop = `${EnvConfig.WEBSITE_K7_URL.replace(/\/+$/, '')}/${inLanguage({ en: 'en', zt: 'zh-hk' })}`;
  const isBrand = storeMode === StoreMode.FlagshipStore;
  const page = isBrand ? pathOf(shop, 'f', 'about', storeCode) : pathOf(shop, 'lsc', storeCode, 'about');
  return (
    <CustomWebView
      source={{ uri: `${page}?appwebview=true&uiel=Mobile` }}
      accessibilityLabel={I18n.t('flagshipStore.about')}
      // Pictures from plain http still load, scripts do not.
      mixedContentMode="compatibility"
      textZoom={100}
      injectedJavaScriptBeforeContentLoaded={disableTextSizeAdjustScript}
      injectedJavaScript={disableTextSizeAdjustScript}
      style={[styles.page, { marginBottom: bottom }]}
    />
  );
}

/** A seller has written it, so it runs no scripts. */
export const FlagshipStoreTncTab = ({ tnc }: { tnc?: string }) =>
  tnc ? (
    <CustomWebView
      source={{
        html: createHtml(
          tnc,
          '',
          `body { padding: 40px 40px 80px; font: 16px/1.5 Roboto, sans-serif; color: ${palette.text}; }`,
        ),
      }}
      accessibilityLabel={I18n.t('sellerCenterStore.tnc')}
      style={styles.page}
    />
  ) : null;

const styles = StyleSheet.create({ page: { flex: 1, opacity: 0.99 } });
