import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { SHORT_WINDOW_HEIGHT } from '@/components/theme/windowLayout';
import type { HidePopup, TutorialOptions } from '../Popup';
import { FakeBottomBar } from './FakeBottomBar';
import { TutorialImage } from './TutorialImage';
import { TutorialLayer } from './TutorialLayer';

export interface AppTutorialOptions extends TutorialOptions {
  /** Set if the tour has less room than the window. */
  deviceLayout?: { width: number };
}

const steps = ['step1', 'step2', 'step3', 'step4'] as const;

/** A tour of the app for new shoppers. Each tap shows the next page. */
export function DeliveryFilterModal({ lang, deviceLayout, onOk, hidden }: AppTutorialOptions & { hidden: HidePopup }) {
  const [stepIndex, setStepIndex] = useState(0);
  // A short window has no room below the images.
  const isLow = useWindowDimensions().height < SHORT_WINDOW_HEIGHT;
  const step = steps[stepIndex] ?? 'step4';
  const proceed = () => (stepIndex + 1 < steps.length ? setStepIndex(stepIndex + 1) : onOk(hidden));
  return (
    <TutorialLayer onPress={proceed}>
      <TutorialImage key={step} step={step} lang={lang} windowWidth={deviceLayout?.width} />
      {step === 'step4' && <FakeBottomBar />}
      <View style={[styles.pages, isLow && styles.corner]}>
        <Text style={styles.number}>{` ${stepIndex + 1}/${steps.length} `}</Text>
        <View style={styles.dots}>
          {steps.map((name) => (
            <View key={name} style={[styles.dot, name === step && styles.current]} />
          ))}
        </View>
      </View>
    </TutorialLayer>
  );
}

const styles = StyleSheet.create({
  pages: { position: 'absolute', top: '70%', left: 0, right: 0, alignItems: 'center', gap: 8 },
  // Below the captions of the images at the top.
  corner: { top: 215, left: 'auto', right: 24 },
  number: { ...textStyles.tag, color: palette.onDark },
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: featureColors.popups.dot },
  current: { width: 30, backgroundColor: palette.active },
});
