import { Linking, Text } from 'react-native';
import { font, palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';
import { webHostOf } from '@/utils/links/url';
import { smallPrintStyle } from '../bankPageStyles';

/** Text that links to one of the shop's pages, if the shop has set its URL. */
function PageLink({ code, text }: { code: string; text: string }) {
  const page = findHybrisErrorMessage(code);
  if (!page || !webHostOf(page)) return text;
  return (
    <Text role="link" onPress={() => void Linking.openURL(page).catch(() => undefined)} style={link}>
      {text}
    </Text>
  );
}

/** The consent text for linking a card. */
export const Consent = () => (
  <Text style={smallPrintStyle}>
    {I18n.t('vop.clickLinkNowHitsClick')} <Text style={bold}>{I18n.t('vop.clickLinkNowHitsAgree')}</Text>{' '}
    {I18n.t('vop.clickLinkNowHitsWith')} <PageLink code="VOP_TNC_AGREEMENT" text={I18n.t('vop.clickLinkNowHitsTNC')} />{' '}
    {I18n.t('vop.clickLinkNowHitsN')} <PageLink code="VOP_PRIVACY_POLICY" text={I18n.t('vop.clickLinkNowHitsPP')} />
  </Text>
);

const bold = font('Roboto-Bold');
const link = { color: palette.brand, textDecorationLine: 'underline' } as const;
