import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { urlTransform } from '@/navigation/links/DeepLinkRouter';
import { reportError } from '@/platform/errors';
import { PopupStyles } from '../PopupStyles';

const WIDTH = 265;
const PAGE_URL = /^(https?|lmt|lmtuat):\/\//;
let loaded: typeof import('@/components/kit/HtmlText').HtmlText | undefined;

interface Props {
  html: string;
  /** Called after a tap has opened a link. */
  onLink: () => void;
}

/**
 * An HTML message from the server. It is rendered without a web view, so it can't run scripts or open pages without a
 * tap.
 */
export function HtmlMessage({ html, onLink }: Props) {
  const [HtmlText, setHtmlText] = useState(() => loaded);
  useEffect(() => {
    import('@/components/kit/HtmlText').then(
      (module) => {
        loaded = module.HtmlText;
        setHtmlText(() => loaded);
      },
      (error: unknown) => reportError(error, 'html message'),
    );
  }, []);

  const openLink = (href: string) => {
    if (!PAGE_URL.test(href)) return;
    urlTransform({ params: { contentType: 'INAPPURL', value: href } });
    onLink();
  };
  return (
    <View style={styles.message}>
      {HtmlText ? (
        <HtmlText html={html} width={WIDTH} onLink={openLink} style={styles.text} />
      ) : (
        // Plain text while the renderer is loading, or if it cannot be loaded.
        <Text style={PopupStyles.modalContent}>{html.replaceAll(/<[^>]*>/g, '')}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { textAlign: 'center' },
  message: { width: WIDTH, marginHorizontal: 20, marginBottom: 16 },
});
