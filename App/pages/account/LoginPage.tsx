import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState, type Ref } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, View, type TextInputProps } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { LOGIN_INITIATE, OTHERS } from '@/analytics/events/FAEventNames';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CheckBox } from '@/components/kit/CheckBox';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { logIn } from '@/store/account/LoginUtils';
import { leaveLogin } from './leaveLogin';

interface FieldProps extends TextInputProps {
  label: string;
  ref?: Ref<TextInput>;
}
function Field({ label, ...props }: FieldProps) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <TextInput
        {...props}
        aria-label={label}
        autoCapitalize="none"
        autoCorrect={false}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.input, isFocused && styles.focused]}
      />
    </View>
  );
}

/** Lets a member in by password, and takes them back to what they were about to do. */
export default function LoginPage() {
  const { params } = useRoute<RouteProp<RouteParams, 'Login'>>();
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  const [isSave, setIsSave] = useState(true);
  const passwordField = useRef<TextInput>(null);
  // Whoever was turned here on the way elsewhere has it among what was meant for that screen.
  const { cameFrom = OTHERS } = { ...params?.params, ...params };
  const isComplete = username.trim() !== '' && password !== '';

  useEffect(() => {
    FAEventLogger.sendScreenViewEvent({ screen_class: 'login', screen_name: 'login', content_group: 'login' });
    FAEventLogger.sendFAEventLog(LOGIN_INITIATE, { eventLabel: cameFrom });
  }, [cameFrom]);

  async function submit() {
    if (!isComplete || !(await logIn({ username: username.trim(), password, isSave }))) return;
    FAEventLogger.sendLoginEventLog();
    leaveLogin(params);
  }

  return (
    <View style={styles.page}>
      <HeaderBackground type="lmtBlue" />
      <PrimaryHeader title={I18n.t('login.title')} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <View style={styles.disc}>
          <Image source={Images.cfIconLottieView} style={styles.leaf} />
        </View>
        <Field
          label={I18n.t('login.userName')}
          value={username}
          onChangeText={setUsername}
          autoComplete="username"
          inputMode="email"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => passwordField.current?.focus()}
        />
        <Field
          ref={passwordField}
          label={I18n.t('login.password')}
          value={password}
          onChangeText={setPassword}
          autoComplete="current-password"
          secureTextEntry
          returnKeyType="go"
          onSubmitEditing={() => void submit()}
        />
        <CheckBox name={I18n.t('login.keep')} checked={isSave} change={(_, checked) => setIsSave(checked)} />
        <Touchable
          disabled={!isComplete}
          onPress={() => void submit()}
          style={[styles.button, !isComplete && styles.disabled]}
        >
          <Text style={styles.buttonText}>{I18n.t('login.title')}</Text>
        </Touchable>
      </ScrollView>
    </View>
  );
}

const DISC = 80;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  content: {
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
    marginTop: DISC / 2 + 24,
    paddingHorizontal: 24,
    paddingBottom: 24,
    borderRadius: 24,
    backgroundColor: palette.card,
  },
  disc: {
    width: DISC,
    height: DISC,
    marginTop: -DISC / 2,
    marginBottom: 16,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DISC / 2,
    backgroundColor: palette.card,
  },
  leaf: { width: 48, height: 48 },
  field: { marginBottom: 20 },
  label: { ...textStyles.label, marginBottom: 6, color: palette.quietText },
  input: {
    ...textStyles.input,
    height: 48,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 12,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  focused: { borderColor: palette.brand },
  button: {
    height: 50,
    marginTop: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: palette.brand,
  },
  disabled: { opacity: 0.4 },
  buttonText: textStyles.button,
});
