import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react';
import { StyleSheet, TextInput, View, type TextInputChangeEvent } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { alertError } from '@/components/popup/alerts';
import { palette, featureColors, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

export interface RemarkHandle {
  /** Finishes the input, and returns whether the server has accepted it. */
  finish: () => Promise<boolean>;
}

const MAX_LENGTH = 140;
const currentCartCode = () => AppStore.getState().cart.currentCart.code;

/** Field for instructions about the delivery or the pick-up. */
export function SpecialInstructions({ ref }: { ref?: Ref<RemarkHandle> }) {
  const savedRemark = useSelector(({ cart }: RootState) => cart.currentCart.deliveryRemark);
  const [typed, setTyped] = useState<string>();
  const [isFocused, setIsFocused] = useState(false);
  const [error, setError] = useState('');
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const text = typed ?? savedRemark ?? '';
  const sending = useRef<{ text: string; answer: Promise<boolean> }>(undefined);
  /** The cart that the text was typed for. */
  const cart = useRef<string>(undefined);

  const showError = (failure: ApiError) => {
    const code = getHybrisErrorCode(failure);
    const message = MessageCatalog.getErrorMessage(code, true);
    setError(message);
    if (message) FAEventLogger.sendErrorMessageEventLog({ message, error_code: code, eventAction: 'warning' });
  };
  const sendRemark = () => {
    const answer = dispatchAsync<boolean>((resolve) =>
      CartActions.sendDeliveryRemark(
        text,
        () => {
          setError('');
          resolve(true);
        },
        (failure) => {
          showError(failure as ApiError);
          // Leaving the field or the page sends it again.
          sending.current = undefined;
          resolve(false);
        },
      ),
    );
    sending.current = { text, answer };
    return answer;
  };

  useImperativeHandle(ref, () => ({
    async finish() {
      if (typed === undefined && !sending.current) return true;
      input.current?.blur();
      const isTaken = sending.current?.text === text && (await sending.current.answer);
      // The text is sent again if it was rejected, got no answer or was replaced in another tab.
      return (isTaken && AppStore.getState().cart.currentCart.deliveryRemark === text) || sendRemark();
    },
  }));

  // A field that is removed with its page gets no blur event. After a logout, the text must not be saved in the next
  // cart.
  const leave = useEffectEvent(() => {
    if (typed !== undefined && sending.current?.text !== text && cart.current === currentCartCode()) void sendRemark();
  });
  useEffect(() => () => leave(), []);

  const handleChange = ({ nativeEvent }: TextInputChangeEvent) => {
    const { text: next } = nativeEvent;
    // The letters of a Chinese input method may exceed the limit, because fewer characters will replace them.
    const isComposing = 'isComposing' in nativeEvent && nativeEvent.isComposing;
    // `maxLength` silently cuts off the end of a long pasted text.
    const isCut = next.length === MAX_LENGTH && text.length < MAX_LENGTH - 1;
    if ((next.length > MAX_LENGTH || isCut) && !isComposing)
      alertError({ content: MessageCatalog.getErrorMessage('DELIVERY_REMARK_EXCEED', true) });
    cart.current = currentCartCode();
    setTyped(next);
  };
  return (
    <View style={styles.section}>
      <TitleBar
        icon={<SectionIcon name={FeatureFlags.enableCCSLayout() ? 'newChat' : 'chat'} />}
        title={I18n.t('checkout$.specialInstructions')}
        color={palette.text}
      />
      <View
        {...testID(TestIds.viewSpecialInstructions)}
        style={[styles.box, isFocused && styles.focused, error !== '' && styles.wrong]}
      >
        <TextInput
          ref={input}
          {...testID(TestIds.checkoutInputSpecialInstructions)}
          accessibilityLabel={I18n.t('checkout$.specialInstructions')}
          value={text}
          onChange={handleChange}
          onFocus={() => setIsFocused(true)}
          onBlur={() => {
            setIsFocused(false);
            // Until the cart has loaded, the empty field would delete the saved text.
            const isKnown = (typed ?? savedRemark) !== undefined;
            if (isKnown && sending.current?.text !== text) void sendRemark();
          }}
          multiline
          maxLength={MAX_LENGTH}
          submitBehavior="blurAndSubmit"
          enablesReturnKeyAutomatically
          placeholder={I18n.t('checkout$.pleaseEnterSpecialInstructions')}
          placeholderTextColor={palette.quietText}
          style={[styles.input, error !== '' && styles.wrongText]}
        />
      </View>
      {error !== '' && <LiveRegionText style={styles.error}>{error}</LiveRegionText>}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingBottom: 12 },
  box: { borderWidth: 1, borderColor: palette.line, borderRadius: 8 },
  focused: { borderColor: palette.active },
  wrong: { borderColor: featureColors.forms.error },
  input: { ...textStyles.input, minHeight: 64, padding: 12, textAlignVertical: 'top' },
  wrongText: { color: palette.alert },
  error: { ...textStyles.caption, marginTop: 4, color: palette.alert },
});
