import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CheckBox } from '@/components/kit/CheckBox';
import { HtmlText } from '@/components/kit/HtmlText';
import { Image } from '@/components/kit/image';
import { isRemote } from '@/components/kit/image/url';
import { Touchable } from '@/components/kit/Touchable';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { urlTransform } from '@/navigation/links/DeepLinkRouter';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';
import CheckoutActions from '@/store/checkout/slice';
import type { RootState } from '@/store/reducers';
import { webviewUrlHasDomain } from '@/utils/CardImageUrlHelpers';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

/** The URL of the first link in an HTML text. */
export const firstLink = (html = '') =>
  webviewUrlHasDomain(/<a\s[^>]*?href=(["'])(.*?)\1/i.exec(html)?.[2], EnvConfig.WEBSITE_K7_URL);

/** Offers to collect empty bottles for recycling. `isLoading`: the rest of the page is still loading. */
export function RecycleCampaign({ isLoading = false }: { isLoading?: boolean }) {
  const answer = useSelector(({ checkout }: RootState) => checkout.recycleContent);
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (answer || isLoading) return undefined;
    const timer = setTimeout(() => setIsLate(true), TIMEOUT);
    return () => clearTimeout(timer);
  }, [answer, isLoading]);
  // A late answer is not shown, because it would move the page while it is being used.
  const content = isLate ? undefined : answer;
  const [remark, stamps] = content ?? [];
  const { width } = useWindowDimensions();
  const [isTicked, setIsTicked] = useState(false);
  const [isClosed, setIsClosed] = useState(false);
  const isWanted = isTicked && !isClosed;
  useEffect(() => {
    AppStore.dispatch(CheckoutActions.setNeedRecycle(isWanted));
    // Reset, because the next order might not offer recycling.
    return () => void AppStore.dispatch(CheckoutActions.setNeedRecycle(false));
  }, [isWanted]);
  if (isClosed) return null;

  const sign = FeatureFlags.enableCCSLayout() ? '' : MessageCatalog.getMessage('BOTTLE_RECYCLE_ICON');
  const banner = mediaUrl(remark?.media?.url);
  const icon = mediaUrl(stamps?.media?.url);
  const openCampaign = () => urlTransform({ params: { contentType: 'INAPPURL', value: firstLink(stamps?.title) } });
  return (
    <View style={styles.section}>
      <TitleBar
        icon={isRemote(sign) ? <Image source={{ uri: sign }} style={styles.sign} /> : <SectionIcon name="ccsRecycle" />}
        title={I18n.t('checkout$.bottleRecycleCampaignTitle')}
        color={palette.text}
      />
      <View {...testID(TestIds.viewRecycleCampaign)} style={styles.block}>
        {!content && !isLate && (
          <View aria-hidden style={styles.waiting}>
            <View style={styles.banner}>
              <Shimmer width="100%" height="100%" />
            </View>
            <Shimmer width="100%" height={86} />
          </View>
        )}
        {!!banner && <Image source={{ uri: banner }} resizeMode="cover" style={styles.banner} />}
        {stamps && (
          <View style={styles.stamps}>
            {!!icon && <Image source={{ uri: icon }} style={styles.icon} />}
            <View style={styles.texts}>
              <Text style={styles.name}>{stamps.content?.replaceAll(/<[^>]*(>|$)/g, '')}</Text>
              {!!stamps.title && (
                <HtmlText html={stamps.title} width={width - 140} onLink={openCampaign} style={styles.more} />
              )}
            </View>
            <Touchable
              {...testID(TestIds.checkoutButtonCampaignClose)}
              accessibilityLabel={`${I18n.t('close')}, ${I18n.t('checkout$.bottleRecycleCampaignTitle')}`}
              visibleSize={16}
              onPress={() => setIsClosed(true)}
            >
              <Image source={Images.greyClose} style={styles.close} />
            </Touchable>
          </View>
        )}
        <View {...testID(TestIds.checkoutButtonCheckbox)}>
          <CheckBox
            checked={isTicked}
            change={(_, checked) => setIsTicked(checked)}
            name={I18n.t('checkout$.bottleRecycleCheckBoxContent')}
            numberOfLines={0}
            labelStyle={styles.label}
            wrapStyle={styles.tick}
          />
        </View>
        {isTicked && <Text style={styles.remark}>{I18n.t('checkout$.bottleRecycleCheckBoxRemark')}</Text>}
      </View>
    </View>
  );
}

/** How long (ms) space is reserved for the images and texts after everything else has loaded. */
const TIMEOUT = 3000;

const styles = StyleSheet.create({
  section: { borderTopWidth: 1, borderColor: palette.line, paddingBottom: 12 },
  block: { gap: 12 },
  waiting: { gap: 12 },
  sign: { width: 20, height: 16 },
  banner: { width: '100%', aspectRatio: 360 / 67, borderRadius: 8 },
  stamps: { flexDirection: 'row', gap: 12, padding: 12, borderRadius: 8, backgroundColor: palette.page },
  icon: { width: 40, height: 40 },
  texts: { flex: 1, gap: 2 },
  name: textStyles.label,
  more: { color: palette.quietText },
  close: { width: 16, height: 16 },
  label: { ...textStyles.body, flex: 1 },
  tick: { marginBottom: 0 },
  remark: textStyles.caption,
});
