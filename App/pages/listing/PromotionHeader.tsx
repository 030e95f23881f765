import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font } from '@/components/theme';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { CmsPage } from '@/services/product/pageRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { TestIds, testID } from '@/utils/testIds';

interface Banner {
  mediaForMobile?: { url?: string };
  urlLink?: string;
}
const bannerOf = ({ contentSlots }: CmsPage) =>
  contentSlots?.contentSlot
    ?.filter(({ slotId }) => slotId?.includes('PLPHeaderBannerSlot'))
    .flatMap(({ components }) => components?.component ?? [])
    .at(-1) as Banner | undefined;

function PromotionBanner({ code, name }: { code: string; name: string }) {
  const [banner, setBanner] = useState<Banner>();
  useEffect(() => {
    let isWanted = true;
    PromotionApi.getSingleBrandPromotion(code).then(
      (page) => isWanted && setBanner(bannerOf(page)),
      // A promotion without a banner is none the worse for it.
      () => undefined,
    );
    return () => void (isWanted = false);
  }, [code]);
  const { mediaForMobile, urlLink } = banner ?? {};
  if (!mediaForMobile?.url) return null;
  const open = () => handleModuleLink({ params: { contentType: 'HQUERY', value: urlLink } });
  return (
    <Touchable accessibilityLabel={name} disabled={!urlLink} onPress={open}>
      <Image source={{ uri: mediaForMobile.url }} style={styles.banner} />
    </Touchable>
  );
}

interface Props {
  /** The promotion, or the category that the menu does not have. */
  code: string;
  name: string;
  description?: string;
  /** The picture of what can be had with a purchase. */
  picture?: string;
}

/** What an offer is about, above its products. */
export const PromotionHeader = ({ code, name, description, picture }: Props) => (
  <>
    <PromotionBanner code={code} name={name} />
    {(!!description || !!picture) && (
      <View style={styles.box}>
        {!!picture && <Image source={{ uri: picture }} resizeMode="contain" style={styles.picture} />}
        {!!description && (
          <Text {...testID(TestIds.txtCategoryTitle2)} style={styles.text}>
            {description}
          </Text>
        )}
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 2.5, backgroundColor: 'white' },
  box: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, backgroundColor: 'white' },
  picture: { width: 48, height: 48 },
  text: { ...font('Roboto-Regular'), flex: 1, fontSize: 14, lineHeight: 20, color: '#3E3E3E' },
});
