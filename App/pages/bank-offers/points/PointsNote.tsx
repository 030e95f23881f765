import { useWindowDimensions } from 'react-native';
import { HtmlText } from '@/components/kit/HtmlText';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

const tags = { ul: { marginTop: 0, marginBottom: 0, paddingLeft: 16 } };

/** The cards and orders for which the points are valid. */
export function PointsNote() {
  const { width } = useWindowDimensions();
  const html = I18n.t('citiPoint.applicableNote');
  return <HtmlText html={html} width={width} style={textStyles.caption} tags={tags} />;
}
