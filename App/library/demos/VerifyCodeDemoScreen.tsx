/*
 * Shows a four-digit code field with two buttons that drive it through a ref: one empties it and
 * takes the focus away, the other gives it the focus. The page keeps no copy of the typed text,
 * which is why `onInputChangeText` does nothing.
 */
import { useRef, type ComponentRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme';
import { TestIds } from '@/utils/testIds';
import { VerifyCode } from '../code/VerifyCode';
import { DemoButton } from './DemoButton';

const TITLE = '输入验证码';

export function VerifyCodeDemoScreen() {
  // Null until the field is mounted, hence the optional calls in the buttons.
  const code = useRef<ComponentRef<typeof VerifyCode>>(null);
  return (
    <View style={styles.page}>
      <Text style={styles.title}>{TITLE}</Text>
      <View style={styles.box}>
        <VerifyCode
          ref={code}
          accessibilityLabel={TITLE}
          verifyCodeLength={4}
          containerPaddingHorizontal={50}
          codeFontSize={15}
          codeViewWidth={35}
          codeViewStyle={styles.cell}
          onInputChangeText={() => {}}
        />
      </View>
      <DemoButton
        id={TestIds.btnVerifycodeIndexButton1}
        label="重置"
        onPress={() => {
          code.current?.reset();
          code.current?.blur();
        }}
      />
      <DemoButton id={TestIds.btnVerifycodeIndexButton2} label="获取焦点" onPress={() => code.current?.focus()} />
    </View>
  );
}

/**
 * In `cell`, the bottom width overrides the zero `borderWidth`, which leaves just an underline.
 */
const styles = StyleSheet.create({
  page: { paddingVertical: 50 },
  title: { ...textStyles.body, textAlign: 'center' },
  box: { marginBottom: 20 },
  cell: { borderWidth: 0, borderBottomWidth: 1, borderRadius: 0, paddingBottom: 0 },
});
