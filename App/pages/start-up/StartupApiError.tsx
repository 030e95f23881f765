import { useEffect } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { IllustratedText } from '@/components/illustrations/IllustratedText';
import { GuideNextButton } from '@/components/kit/GuideNextButton';
import { Popup } from '@/components/popup/Popup';
import { NoticePage, NoticeText, NoticeTitle } from '@/components/shell/NoticePage';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

interface Props {
  apiError?: boolean;
  tryAgain: () => void;
}

const startUpText = (name: 'bg_desc' | 'bg_title' | 'bg_tryAgain' | `dialog_${'desc' | 'sure' | 'title'}`) =>
  I18n.t(`startUp.api_${name}`);

export function StartupApiError({ apiError = false, tryAgain }: Props) {
  useEffect(() => {
    if (!apiError) return;
    Popup.Alert({
      animationType: 'fade',
      title: startUpText('dialog_title'),
      content: startUpText('dialog_desc'),
      cancelText: startUpText('dialog_sure'),
      onCancel: (hidden) => hidden(),
    });
  }, [apiError]);
  if (!apiError) return null;
  return (
    <NoticePage
      footer={
        <>
          <GuideNextButton accessibilityLabel={startUpText('bg_tryAgain')} click={tryAgain} />
          <Pressable aria-hidden accessible={false} tabIndex={-1} onPress={tryAgain}>
            <Text style={styles.label}>{startUpText('bg_tryAgain')}</Text>
          </Pressable>
        </>
      }
    >
      <IllustratedText image={Images.apiError} size={[165, 144]}>
        <NoticeTitle>{startUpText('bg_title')}</NoticeTitle>
        <NoticeText>{startUpText('bg_desc')}</NoticeText>
      </IllustratedText>
    </NoticePage>
  );
}

const styles = StyleSheet.create({ label: textStyles.subheading });
