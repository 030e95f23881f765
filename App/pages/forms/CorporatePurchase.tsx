/*
 * Shows a form for enquiries from companies, headed by the shop's own text. On mount, the page
 * requests that text and logs a screen view. The content page that comes back is reduced to one
 * HTML string, kept in state and handed to the form as its header, so the form is usable before
 * the text arrives. The form reports through `setUnsaved` whether it holds input, which decides
 * how the header's back button behaves. After sending, a popup thanks the shopper, and closing it
 * leaves the page.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useConfirmedGoBack } from '@/components/header/useConfirmedGoBack';
import { HtmlText } from '@/components/kit/HtmlText';
import { Image } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { cleanHtml } from '@/forms/fieldAccess';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { ContentPage } from '@/services/forms/records';
import AppStore from '@/store/AppStore';
import FormActions from '@/store/forms/slice';
import { TestIds, testID } from '@/utils/testIds';
import { ContactForm } from './ContactForm';
import { convertToHtmlStyles, renderBulletHtml } from './htmlStyles';

const SLOT_ID = 'CorporatePurchaseContent-ContentSlot';
const COMPONENT = 'K7CorporatePurchaseContentComponent';

/**
 * Picks one component out of one slot of the content page. Each step of the search is optional, so
 * a missing slot or component ends in an empty string, for which `Offer` leaves out the HTML
 * block. The bullet markup is added after `cleanHtml`, so the added elements and classes do not
 * pass through it.
 */
const htmlOf = ({ contentSlots }: ContentPage) => {
  const slot = contentSlots?.contentSlot?.find(({ slotId }) => slotId === SLOT_ID);
  const component = slot?.components?.component?.find(({ uid }) => uid === COMPONENT);
  return renderBulletHtml(cleanHtml(component?.content ?? ''));
};

/** The shop's own text about its offers for companies. */
function Offer({ html }: { html: string }) {
  const { width } = useWindowDimensions();
  // The selector ignores the store's state and reads the catalog instead. It runs again when the
  // store changes, so a text that has changed by then causes a new render.
  const styleText = useSelector(() => MessageCatalog.getMessage('corporatePurchaseForm.content.styles'));
  // Parsed again only when the text changes, so the style maps stay the same objects between
  // renders.
  const htmlStyles = useMemo(() => convertToHtmlStyles(styleText), [styleText]);
  // The HTML is 40 narrower than the window or the column, whichever is smaller: 350 in a window
  // of 390 if the column is wider than that.
  return (
    <View style={styles.intro}>
      {!!html && (
        <View {...testID(TestIds.viewCorporateBuyHtml)}>
          <HtmlText
            html={html}
            width={Math.min(width, COLUMN_WIDTH) - 40}
            tags={htmlStyles.htmlTagsStyles}
            classes={htmlStyles.htmlClassesStyles}
          />
        </View>
      )}
      <View {...testID(TestIds.viewCorporateBuyFormDesc)}>
        <Text {...testID(TestIds.txtCorporateBuyDesc)} style={textStyles.body}>
          {I18n.t('myAccount.corporatePurchaseDesc')}
        </Text>
      </View>
    </View>
  );
}

/** Form for enquiries from companies. */
export default function CorporatePurchase() {
  // Renamed because `leave` below is the variant that takes unsaved input into account.
  const { leave: close } = useAppNavigation();
  const [isUnsaved, setUnsaved] = useState(false);
  const leave = useConfirmedGoBack(isUnsaved);
  const [offer, setOffer] = useState('');
  // Requested together with the form, because it would otherwise push down the fields being filled in.
  useEffect(() => {
    AppStore.dispatch(FormActions.getCorporatePurchaseContent((page) => setOffer(htmlOf(page))));
  }, []);
  useEffect(
    () =>
      FAEventLogger.sendScreenViewEvent(
        { screen_class: 'others', screen_name: 'others_corporate purchase form', content_group: 'others' },
        false,
      ),
    [],
  );
  const showThanks = () =>
    Popup.Alert({
      animationType: 'fade',
      content: (
        <View {...testID(TestIds.viewSubmitFormSuccessDialog)} style={styles.thanks}>
          <Image source={Images.thankYouReviewIcon} style={styles.picture} />
          <Text {...testID(TestIds.txtCorporateBuyThankYou)} style={styles.thankYou}>
            {I18n.t('myAccount.thankyouDesc')}
          </Text>
        </View>
      ),
      cancelText: I18n.t('btnOk'),
      // Hides the popup before the page goes. It uses `close`, not `leave`, so a form that has
      // just been sent raises no question about unsaved input.
      onCancel(hidden) {
        hidden();
        close();
      },
    });
  return (
    <View {...testID(TestIds.viewMainCorporateBuy)} style={styles.page}>
      <PrimaryHeader
        title={I18n.t('mySetting.corporatePurchase')}
        clickGoBack={leave}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <ContactForm
        formId="mobileContactOnlineForm"
        header={<Offer html={offer} />}
        isStrict
        onFilledIn={setUnsaved}
        onSent={showThanks}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  intro: { gap: 16, paddingVertical: 16 },
  thanks: { alignItems: 'center', gap: 12 },
  picture: { width: 160, height: 160 },
  thankYou: { ...textStyles.body, textAlign: 'center' },
});
