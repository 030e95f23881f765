import { StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { Thanks } from './Thanks';

/** Thanks for a message, and leads back to where it was begun. */
export default function ContactUsThankyou() {
  const { top } = useSafeAreaInsets();
  const { goBack } = useAppNavigation();
  return (
    <Thanks
      header={
        <Text role="heading" style={[styles.title, { marginTop: top + 24 }]}>
          {I18n.t('myAccount.thankyouTitle')}
        </Text>
      }
      picture={Images.thankYouMemberIcon}
      pictureStyle={styles.picture}
      title={I18n.t('myAccount.thankyouDesc')}
      label={I18n.t('myAccount.thankyouButton')}
      onPress={goBack}
    />
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.total, textAlign: 'center', color: palette.onDark },
  picture: { width: 165, height: 144 },
});
