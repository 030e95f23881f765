/*
 * Collects the details of the person who picks up the order, creates the recipient on the server
 * and puts it on the cart. FormView reports its current form and validity through callbacks into a
 * ref, which submitRecipient reads on a press. A valid form then passes through submitForm and
 * setCartRecipient as one promise, which ends with a refreshed cart and a return to the previous
 * page. Failures along the way end up in showError, and the form stays open.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { palette } from '@/components/theme';
import { type FormHandle, FormView } from '@/forms/FormView';
import { getAllStepsRequestBody } from '@/forms/FormViewHelpers';
import { getStepData } from '@/forms/StepDataBuilder';
import { I18n } from '@/i18n';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { UXCam } from '@/platform/sdk/uxcam';
import type { Address } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { CartApi } from '@/services/cart/CartApi';
import type { FormDefinition } from '@/services/forms/records';
import { getHybrisErrorCode, isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { currentCartId } from '@/store/cart/selectors';
import { holdBackUsualRecipient } from '@/store/delivery/addressBook';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { getRecipientInformation } from '@/utils/cart/addresses';
import { isCC } from '@/utils/cart/modes';
import { TestIds } from '@/utils/testIds';

function showError(error: ApiError) {
  // Errors that are dealt with globally have their own message, so a second alert would be one too
  // many.
  if (isHandledGlobally(error)) return;
  const [first] = error.data?.errors ?? [];
  // The catalog's text for the code comes first, and the server's own message is used if that is
  // empty.
  const content = MessageCatalog.getErrorMessage(getHybrisErrorCode(error), true) || first?.message;
  alertError({ content, error_code: first?.msgCode });
}

/** Sets the new recipient on the cart, and returns to the checkout. */
async function setCartRecipient(recipient?: Address) {
  // An empty answer may confirm the recipient, but the cart needs the ID.
  if (!recipient?.id) throw { message: '' } satisfies ApiError;
  // Read once, after the form was submitted and before the cart call, so that the mode, the user
  // and the cart ID belong to the same moment. For a cart in another mode the function ends
  // quietly, without an error or navigation.
  const state = AppStore.getState();
  // Shoppers who went back meanwhile may have chosen home delivery, whose address the recipient would replace.
  if (!isCC(state.cart.currentCart)) return;
  const cartId = currentCartId(state) ?? state.cart.cartId;
  await CartApi.setDeliveryAddress(userId(state), cartId, recipient.id);
  // The recipient counts only once the cart confirms it.
  AppStore.dispatch(AccountActions.setCNCRecipientInfo(recipient));
  // A refresh that fails counts as a failed submission, even though the address has been sent,
  // because the page must not return to a checkout with an outdated cart. The blank message leaves
  // the wording to showError.
  if (!(await refreshCart({ isShow3DotLoading: true }))) throw { message: '' } satisfies ApiError;
  // After the waits another page may be on top, and goBack would close that one instead.
  if (currentRoute()?.name === 'RecipientInformation') NavigationService.goBack();
}

/** Submits the form. Returns the recipient that the server has created, if any. */
async function submitForm(form: FormDefinition): Promise<Address | undefined> {
  const [step] = getStepData(form, 0);
  // Without a step to send, the undefined result makes setCartRecipient throw, so the press ends
  // in the error path and not as a false success.
  if (!step?.api || !step.params) return undefined;
  // The step is sent on its own first and must succeed before the whole form follows; a rejection
  // here skips the final request.
  await submitFormStep('POST', step.api, step.params);
  return (await submitFormStep(form.requestMethod, form.submit ?? '', getAllStepsRequestBody(form))) as Address;
}

/** Form for the name and contact details of the person who collects the order. */
export default function RecipientInformation() {
  // Read once at the first render, so that a cart refresh does not replace the defaults while
  // someone is typing.
  const [defaults] = useState(() => getRecipientInformation(AppStore.getState().cart.currentCart));
  const [tries, setTries] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  const [isSubmitError, setIsSubmitError] = useState(false);
  // A ref, so that changes in the form do not redraw the page and a press reads the latest values.
  // isSending blocks a second press during a submission, which could create the recipient twice.
  const state = useRef({ form: undefined as FormDefinition | undefined, isValid: false, isSending: false });
  const view = useRef<FormHandle>(null);

  async function submitRecipient() {
    const { form, isValid, isSending } = state.current;
    if (!form || isSending) return;
    // Set from the first attempt on and not taken back, also when the form is invalid.
    setIsSubmitError(true);
    if (!isValid) {
      // The missing field may be out of view.
      view.current?.goToError();
      return;
    }
    state.current.isSending = true;
    Loading.showWater();
    try {
      // One promise covers creating the recipient, setting it on the cart and the refresh. It is
      // handed to holdBackUsualRecipient while still pending, so that call has to come before the
      // await.
      const saving = submitForm(form).then(setCartRecipient);
      holdBackUsualRecipient(saving);
      await saving;
    } catch (error) {
      // The form stays open, so that it can be submitted again.
      showError(error as ApiError);
    } finally {
      // Runs after success and failure alike; without it a failed attempt would block all later
      // presses.
      state.current.isSending = false;
      Loading.hidden();
    }
  }
  // Serves for the first form and for later changes, so the ref has a form as soon as FormView is
  // ready. Until then a press on the button does nothing.
  const rememberForm = (form: FormDefinition) => {
    state.current.form = form;
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('checkout$.recipientInformation')}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View style={styles.body}>
        {hasFailed ? (
          <NetErrorButton
            isPage
            onPress={() => {
              // Puts FormView back in place of the error button. Its key goes from 0 to 1, so it
              // starts afresh with the same defaults.
              setHasFailed(false);
              setTries(tries + 1);
            }}
          />
        ) : (
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.form}>
            <FormView
              key={tries}
              ref={view}
              formId="createClickAndCollectInfo"
              nowStep={0}
              defaultValues={defaults}
              isSubmitError={isSubmitError}
              onFormInitSuccess={rememberForm}
              onFormInitFailure={() => setHasFailed(true)}
              onChange={rememberForm}
              isSuccess={(isValid) => {
                // Kept apart from the form itself: submitRecipient relies on this last report and
                // does not check the fields again.
                state.current.isValid = isValid;
              }}
              style={styles.card}
              contentContainerStyle={styles.fields}
            />
          </View>
        )}
        <HalfRoundButton
          testID={TestIds.checkoutButtonApplyRecipientInfo}
          title={I18n.t('apply')}
          onPress={() => void submitRecipient()}
        />
      </View>
    </View>
  );
}

/**
 * The form may shrink but does not grow, so a short one keeps its own height, and on wide windows
 * it stops at 560 and is centered.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  form: { flexShrink: 1, width: '100%', maxWidth: 560, alignSelf: 'center', padding: 16, paddingBottom: 86 },
  card: { flexGrow: 0, borderRadius: 16, backgroundColor: palette.card },
  fields: { padding: 20 },
});
