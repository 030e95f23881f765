import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { RootView, Tab } from '@/library';
import { ModalDemoScreen } from '@/library/demos/ModalDemoScreen';
import { ShareDemoPage } from '@/library/demos/ShareDemoPage';
import { VerifyCodeDemoScreen } from '@/library/demos/VerifyCodeDemoScreen';
import { Buttons } from './Buttons';
import { Fields } from './Fields';
import { Section } from './Section';
import { StepForm } from './StepForm';
import { texts } from './texts';

/** Demo of the component library, to look at and to try out. The shop does not link here. */
export default function LibraryDemo() {
  const text = texts();
  const [tab, setTab] = useState(0);
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={text.title} style={styles.header} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <RootView>
          <Tab
            testId={{ id: 'sections' }}
            tabLabels={text.tabs}
            selectIndex={tab}
            onTabChange={(_, next) => setTab(next)}
            scrollable
            centerCurrentTab
            tabLabelsBgColor={palette.card}
          >
            <Buttons />
            <Fields />
            <StepForm />
            <Section>
              <VerifyCodeDemoScreen />
            </Section>
            <Section>
              <ModalDemoScreen />
            </Section>
            <Section>
              <ShareDemoPage />
            </Section>
          </Tab>
        </RootView>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  header: { backgroundColor: palette.card },
  content: { ...centeredColumn, paddingBottom: 32 },
});
