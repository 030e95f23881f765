import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { IRadio } from '@/components/kit/IRadio';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { textStyles } from '@/components/theme';
import { InputWithCounter } from '@/forms/fields/InputWithCounter';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { choiceCardStyles } from './choiceCardStyles';

const MAX_LENGTH = 500;

/** Asks why the member wants to delete their account. The answer is optional. */
export default function DeleteAccountReasonPage() {
  const reasons = useSelector(({ base }: RootState) => base.deleteReasons);
  const questionId = useSelector(({ base }: RootState) => base.questionId ?? undefined);
  const { singlePush } = useAppNavigation();
  const [answerId, setAnswerId] = useState<string>();
  const [text, setText] = useState('');
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  useEffect(() => void AppStore.dispatch(BaseActions.getDeleteReasons()), []);

  const isFree = reasons?.find((reason) => reason.answerId === answerId)?.type === 'FREE_TEXT';
  // If the question could not be loaded, its server would also refuse the answer, and the account would not be deleted.
  const answer = questionId ? { questionId, answerId, freeTextContent: isFree ? text : '' } : undefined;
  const proceed = () => singlePush('DeleteAccountPage', { reason: answer });
  return (
    <View style={choiceCardStyles.page}>
      <HeaderBackground />
      <PrimaryHeader title={MessageCatalog.getMessage('ACCOUNT_DELETE_TITLE')} />
      <ScrollView ref={page} keyboardShouldPersistTaps="handled" contentContainerStyle={choiceCardStyles.content}>
        <View style={choiceCardStyles.card}>
          <Text role="heading" style={textStyles.subheading}>
            {MessageCatalog.getMessage('ACCOUNT_DELETE_QUESTION')}
          </Text>
          <Text style={styles.description}>{MessageCatalog.getMessage('ACCOUNT_DELETE_DESC')}</Text>
          <View role="radiogroup">
            {reasons?.map((reason) => (
              <View key={reason.answerId}>
                <CustomTouchableOpacity
                  {...testID(TestIds.btnDeleteaccountReasonTouchableOpacity1)}
                  role="radio"
                  aria-checked={reason.answerId === answerId}
                  onPress={() => setAnswerId(reason.answerId)}
                  style={choiceCardStyles.row}
                >
                  <IRadio checked={reason.answerId === answerId} />
                  <Text style={choiceCardStyles.label}>{reason.detail?.value}</Text>
                </CustomTouchableOpacity>
                {isFree && reason.answerId === answerId && (
                  <InputWithCounter
                    title=""
                    placeholder={MessageCatalog.getMessage('ACCOUNT_DELETE_REASON_PLACEHOLDER')}
                    maxTextLength={MAX_LENGTH}
                    initialValue={text}
                    onChange={setText}
                    onFocus={() => page.current?.scrollToEnd()}
                  />
                )}
              </View>
            ))}
          </View>
        </View>
      </ScrollView>
      <HalfRoundButton
        disabled={isFree && !text}
        title={I18n.t('next')}
        onPress={proceed}
        style={choiceCardStyles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({ description: { ...textStyles.body, marginTop: 6, marginBottom: 12 } });
