import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { alertError } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { CaptchaChallenge } from '@/services/forms/records';
import AppStore from '@/store/AppStore';
import FormActions from '@/store/forms/slice';
import { TestIds, testID } from '@/utils/testIds';
import { Input, type InputProps } from './Input';

interface Props extends Pick<
  InputProps,
  'returnKeyType' | 'disabled' | 'customConstraint' | 'isSubmitError' | 'onEndEditing'
> {
  labelRequired: string;
  index: number;
  /** Called with the image's token and the typed text, separated by "|". */
  onChange: (value: string, index: number) => void;
  /** Each change requests a new image. */
  captchaRefresh?: number;
  captchaError?: string;
}

export function CaptchaComponent({
  labelRequired,
  index,
  onChange,
  captchaRefresh = 0,
  captchaError,
  ...input
}: Props) {
  const [challenge, setChallenge] = useState<CaptchaChallenge>();
  /** Key of the text field, so that each new image gets an empty one. */
  const [pictures, setPictures] = useState(0);

  const load = useEffectEvent((isWanted: () => boolean) => {
    AppStore.dispatch(
      FormActions.getCaptcha(
        (next) => {
          if (!isWanted()) return;
          setChallenge(next);
          setPictures((count) => count + 1);
          onChange(`${next.token}|`, index);
        },
        (error) => {
          const { code } = (error ?? {}) as { code?: string };
          if (code && isWanted()) alertError({ content: MessageCatalog.getMessage(code, true), error_code: code });
        },
      ),
    );
  });
  const [requestCount, setRequestCount] = useState(0);
  useEffect(() => {
    // An image that arrives late would replace the one whose letters are being typed.
    let isWanted = true;
    load(() => isWanted);
    return () => {
      isWanted = false;
    };
  }, [captchaRefresh, requestCount]);

  return (
    <View {...testID(TestIds.commonK7CaptchaViewTitle)}>
      <Text style={textStyles.label}>{I18n.t('mySetting.captchaTitle')}</Text>
      <View style={styles.row}>
        <Image
          {...testID(TestIds.commonK7CaptchaImage)}
          source={challenge && { uri: challenge.image }}
          accessibilityLabel={I18n.t('mySetting.captchaTitle')}
          resizeMode="contain"
          style={styles.picture}
        />
        <CustomTouchableOpacity
          {...testID(TestIds.commonK7CaptchaButtonRefresh)}
          visibleSize={36}
          onPress={() => setRequestCount(requestCount + 1)}
          style={styles.button}
        >
          <Text style={styles.buttonText}>{I18n.t('mySetting.refresh')}</Text>
        </CustomTouchableOpacity>
      </View>
      <Input
        key={pictures}
        {...input}
        label={labelRequired}
        error={captchaError}
        isCode
        onChange={(text) => onChange(`${challenge?.token ?? ''}|${text}`, index)}
        inputProps={{ autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off' }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, marginVertical: 8 },
  picture: { width: 180, height: 47 },
  button: {
    minHeight: 36,
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: palette.brand,
  },
  buttonText: { ...textStyles.label, color: palette.onDark },
});
