import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import AppStore from '@/store/AppStore';
import PromotionActions from '@/store/promotions/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

function PromotionBanner({ code, name }: { code: string; name: string }) {
  const { bannerUrl, urlLink, bannerCode } = useSelector(({ promotion }: RootState) => promotion);
  const isFocused = useIsFocused();
  // Another listing may have loaded its own banner meanwhile.
  const isMissing = isFocused && bannerCode !== code;
  useEffect(() => {
    if (isMissing) AppStore.dispatch(PromotionActions.getSingleBrandPromotionBanner(code));
  }, [code, isMissing]);
  if (bannerCode !== code || !bannerUrl) return null;
  return (
    <Touchable role="link" accessibilityLabel={name} disabled={!urlLink} onPress={() => followLink(urlLink)}>
      <Image source={{ uri: bannerUrl }} style={styles.banner} />
    </Touchable>
  );
}

interface Props {
  /**
   * The code of the promotion, or of a category that is not in the menu. Redemption offers have an image instead of a
   * banner.
   */
  code: string;
  name: string;
  description?: string;
  /** The image of a redemption offer. */
  image?: string;
}

/** The banner or image of a promotion and its description, above its products. */
export const PromotionHeader = ({ code, name, description, image }: Props) => (
  <>
    {!image && <PromotionBanner code={code} name={name} />}
    {(!!description || !!image) && (
      <View style={styles.box}>
        {!!image && <Image source={{ uri: image }} resizeMode="contain" style={styles.picture} />}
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
  banner: { width: '100%', aspectRatio: 2.5, backgroundColor: palette.card },
  box: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, backgroundColor: palette.card },
  picture: { width: 48, height: 48 },
  text: { ...textStyles.body, flex: 1 },
});
