import { StyleSheet, View } from 'react-native';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { BrandHeading } from '@/components/promotions/BrandHeading';
import { ExpandableText } from '@/components/promotions/ExpandableText';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { inLanguage } from '@/i18n';
import type { ProductSearchResult } from '@/services/product/records';
import { findBrand } from '@/services/promotions/findBrand';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { TestIds, testID } from '@/utils/testIds';
import { FlagshipStores } from './FlagshipStores';
import { TopicRow } from './TopicRow';
import { readTopics } from './topics';
import { useBrandAnalytics } from './useBrandAnalytics';

interface Props {
  brandCode: string;
  response?: ProductSearchResult;
  previousPage?: string;
}

/** The link of the banner on the brand's page in the web shop. */
async function findBannerLink(label: string) {
  const { contentSlots } = await PromotionApi.getMultipleBrandPromotion(label);
  const slot = contentSlots?.contentSlot?.find(({ position }) => position === 'PLPHeaderBanner');
  const link = slot?.components?.component?.[0]?.urlLink;
  return typeof link === 'string' ? link : undefined;
}

/** A brand's banner, name, description and topics, above its products. Whatever fails to load takes no space. */
export function BrandHeader({ brandCode, response, previousPage }: Props) {
  // The header of express pages doesn't show the brand's name.
  const isExpress = useIsExpress();
  const request = { key: brandCode, isPublic: true };
  const { answer: brand = {} } = useAnswer({ ...request, request: () => findBrand(brandCode) });
  const { answer: record, state } = useAnswer({
    ...request,
    request: () => withErrorReport(PromotionApi.getBrandWebUrl(brandCode)),
  });
  const label = brand.brandCode && brand.name && `/all-brands/b/${brand.brandCode}/${brand.name}`;
  const { answer: link } = useAnswer({
    key: label || undefined,
    isPublic: true,
    request: () => findBannerLink(label ?? ''),
  });
  useBrandAnalytics({ brandCode, previousPage, response, record, isKnown: state !== 'loading' });

  const ids = FeatureFlags.enableBrandMultiFlagshipStores()
    ? { banner: TestIds.btnBrandIndexTouchableWithoutFeedback5, toggle: TestIds.btnBrandIndexTouchableOpacity7 }
    : { banner: TestIds.btnBrandIndexTouchableWithoutFeedback2, toggle: TestIds.btnBrandIndexTouchableOpacity4 };
  const name = brand.name || record?.name;
  const logo = record?.smallLogo?.url || brand.url;
  const banner = brand.bgImage?.url;
  return (
    <>
      <View style={styles.column}>
        {!!banner && (
          <Touchable
            {...testID(ids.banner)}
            role="link"
            accessibilityLabel={name}
            disabled={!link}
            onPress={() => followLink(link)}
          >
            <Image source={{ uri: banner }} style={styles.banner} />
          </Touchable>
        )}
        {!!name && (
          <BrandHeading isTitle={isExpress} name={name} logo={logo}>
            {record && (
              <FlagshipStores
                record={record}
                brand={{ code: brandCode, name: response?.breadcrumbs?.[0]?.facetValueName }}
              />
            )}
          </BrandHeading>
        )}
        {!!brand.brandDesc && <ExpandableText text={brand.brandDesc} toggleID={ids.toggle} />}
      </View>
      {readTopics(brand, inLanguage({ en: 'en', zt: 'zt' })).map((topic) => (
        <TopicRow key={topic.topicId} {...topic} brandCode={brandCode} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  column: { ...centeredColumn, gap: 10, padding: 10 },
  banner: { width: '100%', aspectRatio: 5.515719801434088, borderRadius: 8, backgroundColor: palette.fill },
});
