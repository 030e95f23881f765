import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState, type ComponentType } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import HomeLoading from '@/components/kit/HomeLoading';
import { DynamicHeightImage } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { ExpressApi } from '@/services/express/ExpressApi';
import { ExpressIntroComponentType, type ExpressIntroComponent } from '@/services/express/records';
import { TestIds } from '@/utils/testIds';
import { ExpressIntroFaqs } from './ExpressIntroFaqs';
import { ExpressIntroSteps } from './ExpressIntroSteps';
import { ExpressIntroTnc } from './ExpressIntroTnc';
import { useOpenExpressShop } from './useOpenExpressShop';

const { ExpressBanner, ExpressSteps, ExpressFaq, ExpressTnc } = ExpressIntroComponentType;
const sections = new Map<string | undefined, ComponentType<{ item: ExpressIntroComponent }>>([
  [ExpressSteps, ExpressIntroSteps],
  [ExpressFaq, ExpressIntroFaqs],
  [ExpressTnc, ExpressIntroTnc],
]);

async function fetchParts() {
  const { data } = await ExpressApi.getExpressIntroData();
  return data?.[0]?.pageComponentVOList ?? [];
}

/** Introduces express shopping, with a button to try it on the first visit. */
export default function ExpressIntroScreen() {
  const { showTryNowBtn } = useRoute<RouteProp<RouteParams, 'ExpressIntroScreen'>>().params ?? {};
  const { bottom } = useSafeAreaInsets();
  const { answer: parts, state, refresh } = useAnswer({ key: I18n.locale, isPublic: true, request: fetchParts });
  const [hasBanner, setHasBanner] = useState(false);
  const [isScrolled, setScrolled] = useState(false);
  const tryNow = useOpenExpressShop();
  return (
    <View style={styles.page}>
      {!parts && (state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <HomeLoading />)}
      {!!parts?.length && (
        <ScrollView
          tabIndex={0}
          bounces={false}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > SCROLLED)}
          contentContainerStyle={[styles.parts, { paddingBottom: showTryNowBtn ? bottom + BUTTON_HEIGHT : 0 }]}
        >
          {parts.map((part, index) => {
            const Section = hasBanner && sections.get(part.type);
            if (Section) return <Section key={index} item={part} />;
            if (part.type !== ExpressBanner || !part.image) return null;
            return (
              <DynamicHeightImage
                key={index}
                uri={part.image}
                maxWidth={COLUMN_WIDTH}
                onLoad={() => setHasBanner(true)}
              />
            );
          })}
        </ScrollView>
      )}
      <PrimaryHeader
        theme="light"
        backID={TestIds.deliveryAddressExpressButtonHomeClose}
        backIconType="close"
        title={isScrolled ? I18n.t('express.deliveryTitle') : undefined}
        style={[styles.header, isScrolled && styles.ground]}
      />
      {showTryNowBtn === true && (
        <HalfRoundButton
          testID={TestIds.deliveryAddressExpressButtonShouldByPassExpressTutorial}
          title={I18n.t('express.introductionFloatBtn')}
          onPress={() => void tryNow()}
        />
      )}
    </View>
  );
}

/** Scroll offset from which the header shows the title. */
const SCROLLED = 100;
/** Height that the button covers at the end of the page. */
const BUTTON_HEIGHT = 70;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  parts: { alignItems: 'center' },
  header: { position: 'absolute', top: 0, left: 0, right: 0 },
  ground: { backgroundColor: palette.accent },
});
