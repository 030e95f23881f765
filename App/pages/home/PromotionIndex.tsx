/*
 * Shows the promotions page, which requests its modules when it opens and then renders one of
 * three states: an indicator, a retry button or the list. The requests only dispatch actions, and
 * their results come back through the store.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CartBtn } from '@/components/cart/CartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import PromotionActions from '@/store/promotions/slice';
import type { RootState } from '@/store/reducers';
import { PromotionCustomModule } from './PromotionCustomModule';

const CONFIG_KEY = 'promotion';
/**
 * Used for the first load, the retry button and pulling the list down, so all three request the
 * same config.
 */
const loadPromotions = () => void AppStore.dispatch(PromotionActions.getPromotionConfig(CONFIG_KEY));

/** Minimum time (ms) for which the loading indicator shows. */
const MIN_LOADING_TIME = 1500;

/** All the shop's promotions. */
export default function PromotionIndex() {
  const promotionConfig = useSelector(({ promotion }: RootState) => promotion.promotionConfig);
  const loading = useSelector(({ promotion }: RootState) => promotion.loading);
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    loadPromotions();
    AppStore.dispatch(PromotionActions.getOnlinePromotion(''));
    // An answer after 400 ms is therefore shown at 1500 ms, while a slower one keeps the indicator
    // until loading ends.
    const timer = setTimeout(() => setIsReady(true), MIN_LOADING_TIME);
    return () => clearTimeout(timer);
  }, []);
  // Loading hides the page only while it is empty, so a refresh keeps the old promotions in view.
  // An empty result gets the retry button, whether or not the request failed.
  const isEmpty = promotionConfig.length === 0;
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('promotionTab')}
        right={<CartBtn />}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      {!isReady || (isEmpty && loading) ? (
        <HomeLoading />
      ) : isEmpty ? (
        <NetErrorButton isPage onPress={loadPromotions} />
      ) : (
        <View style={styles.content}>
          <PromotionCustomModule
            config={promotionConfig}
            listLoading={loading}
            onRefresh={loadPromotions}
            configKey={CONFIG_KEY}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { flex: 1, overflow: 'hidden', backgroundColor: palette.page },
});
