/*
 * Shows a bottom sheet in which the member rates and comments on one product of a receipt. The
 * sheet is open while subject is set, and the parent clears subject to close it. Form holds the
 * rating and the comment, and submits them through sendReview together with the receipt's order
 * and the product code. Only a truthy result reaches onSubmitSuccess; otherwise the form stays as
 * it was, with the entered text.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { CommentField } from '@/components/kit/CommentField';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image, ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { RattingView } from '@/components/product-page/RattingView';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getProductName } from '@/utils/cart/products';
import { sendReview } from '../sendReview';

/** A product of a receipt, with its data from the online shop. */
export interface ReceiptProduct {
  product: Product;
  productCode: string;
  /**
   * Together with productCode it forms the key by which the list remembers a finished review, such
   * as "A1 200" for order A1 and code 200.
   */
  order: string;
}
interface Props {
  subject?: ReceiptProduct;
  close: () => void;
  /** Called when the shop has accepted the review, so that the sheet can close. */
  onSubmitSuccess: (subject: ReceiptProduct) => void;
}

const stars = { selectIcon: Images.starV3, unselectIcon: Images.starGrayV3, widthSize: 36, heightSize: 36 };

/**
 * Mounted only while there is a subject, so the rating starts at 5 and the comment empty each time
 * the sheet is opened anew.
 */
function Form({ subject, close, onSubmitSuccess }: Props & { subject: ReceiptProduct }) {
  const { product, productCode, order } = subject;
  const [rating, setRating] = useState(5);
  const [comment, setComment] = useState('');
  const submit = useSingleFlight(async () => {
    // Read from the store at the moment of submitting, without subscribing the form to it. An
    // absent name is sent as an empty string.
    const alias = AppStore.getState().base.profileInfo?.name ?? '';
    // The same subject object is passed back, because the list compares it by identity before it
    // closes the sheet.
    if (await sendReview(order, { rating, comment, productCode, alias })) onSubmitSuccess(subject);
  });
  // With keyboardShouldPersistTaps, a tap on the close button works at once while the keyboard is
  // open. The submit button sits outside the ScrollView and so doesn't scroll away.
  return (
    <View style={styles.sheet}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            {I18n.t('order.physicalOrder.review.title')}
          </Text>
          <Touchable accessibilityLabel={I18n.t('close')} visibleSize={20} onPress={close}>
            <Image source={Images.greyClose} style={styles.close} />
          </Touchable>
        </View>
        <View style={styles.product}>
          <ProductImage uri={goodCardSize(product.images?.[0]?.url)} style={styles.picture} />
          <View style={styles.texts}>
            <Text style={styles.name}>{getProductName(product)}</Text>
            <Text style={styles.size}>{product.contentSizeUnit}</Text>
          </View>
        </View>
        <RattingView config={{ ...stars, currentScore: rating }} callback={setRating} style={styles.stars} />
        <CommentField label={I18n.t('goodsDetail.reviewPlaceholder')} value={comment} onChangeText={setComment} />
      </ScrollView>
      <HalfRoundButton title={I18n.t('submit')} onPress={() => void submit()} />
    </View>
  );
}

/** The bottom sheet to review a product that was bought in a store. */
export const PhysicalOrderCardProductReview = (props: Props) => (
  <ConfirmActionSheet
    show={!!props.subject}
    setShow={props.close}
    backgroundOnPress={props.close}
    buttonType="none"
    hasCloseButton
    customHeight={HEIGHT}
  >
    {props.subject && <Form {...props} subject={props.subject} />}
  </ConfirmActionSheet>
);

const HEIGHT = 470;
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  form: { gap: 16, padding: 16, paddingBottom: 86 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: textStyles.heading,
  close: { width: 20, height: 20 },
  product: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 80, height: 80 },
  texts: { flex: 1, gap: 2 },
  name: textStyles.subheading,
  size: textStyles.caption,
  stars: { alignSelf: 'center', gap: 12 },
});
