import { ThankYouPage } from '@/components/account/ThankYouPage';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { TestIds } from '@/utils/testIds';

// Only the button of this page is translated.
const CONTACT = ['+852 2345 6789', '(Mon - Sun) 9:00am - 9:00pm'];

/** Shown if the name on the card is not the customer's. */
export default function LinkCardError() {
  return (
    <ThankYouPage
      testID={TestIds.btnLoginK7CashleaflinkcarderrorPressable1}
      title="Fail To Link Card"
      image={Images.linkCardError}
      text="Oops...we failed to link your card. Please contact Cashleaf."
      note={CONTACT.join('\n')}
      buttonText={I18n.t('guide.startShopping')}
      onPress={() => NavigationService.popToHomeTab()}
    />
  );
}
