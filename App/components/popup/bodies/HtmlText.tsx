import RenderHTML from '@native-html/render';
import { Colors, font } from '@/components/theme';

interface Props {
  html: string;
  width: number;
  onLink: (href: string) => void;
}

/** Draws HTML with the app's own texts and pictures. */
export const HtmlText = ({ html, width, onLink }: Props) => (
  <RenderHTML
    source={{ html }}
    contentWidth={width}
    baseStyle={baseStyle}
    tagsStyles={tagsStyles}
    systemFonts={systemFonts}
    renderersProps={{ a: { onPress: (_, href) => onLink(href) } }}
  />
);

const bold = { ...font('Roboto-Bold'), fontWeight: 'normal' } as const;
const baseStyle = {
  ...font('Roboto-Regular'),
  fontSize: 14,
  lineHeight: 20,
  textAlign: 'center',
  color: Colors.black,
} as const;
const tagsStyles = { b: bold, strong: bold, a: { color: Colors.ceruleanBlue }, p: { marginTop: 0, marginBottom: 8 } };
const systemFonts = ['Roboto-Regular', 'Roboto-Bold', 'Rubik-Regular', 'Rubik-Medium', 'Rubik-Light', 'Rubik-Bold'];
