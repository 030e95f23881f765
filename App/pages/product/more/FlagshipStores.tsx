/*
 * Renders a row that shows the brand's logo or name and hands the store's address to the deep link
 * router when tapped. Complete URLs go there unchanged, while paths are first joined to the shop's
 * host and a language segment. Without a URL the row still appears, but a tap does nothing.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { TestIds } from '@/utils/testIds';
import { LinkRow } from './LinkRow';

interface Props {
  /** A URL, or a path on the web shop. */
  url?: string;
  lang?: string;
  /** A URL, or a path on the media host. */
  logo?: string;
  brandName?: string;
}

/**
 * Both "/a" and "a" become "host/a". The host must not end in a slash, or the result would have
 * two.
 */
const joinUrl = (host: string, path: string) => `${host}${path.startsWith('/') ? '' : '/'}${path}`;

/** Link to the brand's own store within the shop. */
export default function FlagshipStores({ url = '', lang, logo = '', brandName = '' }: Props) {
  const openStore = () => {
    if (!url) return;
    const shop = `${EnvConfig.WEBSITE_K7_URL}/${inLanguage({ en: 'en', zt: 'zh-hk' }, lang)}`;
    // Looking for "://" rather than "http" lets links with an app's own scheme through unchanged
    // as well.
    handleDeeplinkJump(url.includes('://') ? url : joinUrl(shop, url), null, 'PDP');
  };
  // An empty logo gives just the host and a slash here. The check on `logo` below keeps that from
  // being loaded and shows the name instead.
  const uri = logo.includes('http') ? logo : joinUrl(EnvConfig.HYBRIS_K7_MEDIA_URL, logo);
  return (
    <View style={styles.row}>
      <LinkRow
        title={I18n.t('goodsDetail.flapshipStores')}
        titleID={TestIds.lbFlagshipStores}
        id={TestIds.btnFlagshipStores}
        label={I18n.t('accessibility_go_flapship_store_button')}
        onPress={openStore}
      >
        {logo && url ? (
          <Image
            source={{ uri }}
            defaultSource={Images.emptyBrandPlaceholder}
            resizeMode="contain"
            style={styles.logo}
          />
        ) : (
          <Text numberOfLines={1} style={styles.name}>
            {brandName}
          </Text>
        )}
      </LinkRow>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: 1, borderBottomColor: palette.line, backgroundColor: palette.card },
  logo: { width: 65, height: 40, borderWidth: 1, borderColor: palette.line, borderRadius: 4 },
  name: { ...textStyles.body, maxWidth: 160 },
});
