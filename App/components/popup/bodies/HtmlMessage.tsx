import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { Colors, font } from '@/components/theme';
import { reportError } from '@/platform/errors';
import { openTappedLink } from '../links';
import { PopupStyles } from '../PopupStyles';

const WIDTH = 265;
const OWN_LINK = /^(https?|lmt|lmtuat):\/\//;

type Renderer = typeof import('@native-html/render').RenderHTML;
let loaded: Renderer | undefined;

interface Props {
  html: string;
  /** A link was tapped and opens. */
  onLink: () => void;
}

/** A message that the server wrote as HTML. It is drawn by the app itself, so nothing in it can run or lead away untapped. */
export function HtmlMessage({ html, onLink }: Props) {
  const { height } = useWindowDimensions();
  const [RenderHTML, setRenderer] = useState(() => loaded);
  useEffect(() => {
    if (loaded) return;
    import('@native-html/render').then(
      (module) => {
        loaded = module.RenderHTML;
        setRenderer(() => loaded);
      },
      (error: unknown) => reportError(error, 'html message'),
    );
  }, []);

  const onPress = (_: unknown, href: string) => {
    if (!OWN_LINK.test(href)) return;
    openTappedLink(href);
    onLink();
  };
  return (
    <ScrollView style={[styles.message, { maxHeight: height / 2 }]}>
      {RenderHTML ? (
        <RenderHTML
          source={{ html }}
          contentWidth={WIDTH}
          baseStyle={baseStyle}
          tagsStyles={tagsStyles}
          systemFonts={systemFonts}
          renderersProps={{ a: { onPress } }}
        />
      ) : (
        // Better than nothing while the renderer is on its way, or when it does not arrive.
        <Text style={PopupStyles.modalContent}>{html.replaceAll(/<[^>]*>/g, '')}</Text>
      )}
    </ScrollView>
  );
}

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
const styles = StyleSheet.create({ message: { flexGrow: 0, width: WIDTH, marginHorizontal: 20, marginBottom: 16 } });
