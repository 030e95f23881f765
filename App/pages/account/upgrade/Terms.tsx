import { StyleSheet, Text } from 'react-native';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProtocolType } from '@/pages/web-view/protocols';

interface Props {
  start: string;
  and: string;
  end?: string;
  /** Which privacy policy to link. */
  privacy: ProtocolType;
}

/** Links to the terms that the shopper accepts by pressing the button below. */
export function Terms({ start, and, end = '', privacy }: Props) {
  const { singlePush } = useAppNavigation();
  const renderLink = (text: string, type: ProtocolType) => (
    <Text role="link" onPress={() => singlePush('Protocol', { type })} style={styles.link}>
      {text}
    </Text>
  );
  return (
    <Text style={textStyles.caption}>
      {start} {renderLink(I18n.t('signUp.termsAndConditionsOnlinePurchase'), 'onlinePurchaseTerms')} {and}{' '}
      {renderLink(I18n.t('signUp.privacyPolicy'), privacy)}
      {end}
    </Text>
  );
}

const styles = StyleSheet.create({ link: { color: palette.brand, textDecorationLine: 'underline' } });
