import { StyleSheet, View } from 'react-native';
import { HtmlText } from '@/components/kit/HtmlText';
import { provideEmbeddedHeaders } from '@/components/product-page/pictures/youtube';
import { palette } from '@/components/theme';
import { centeredColumn, COLUMN_WIDTH, usePaneWidth } from '@/components/theme/windowLayout';
import { Frame } from '@/platform/frame/Frame';
import type { PromotionComponent } from '@/services/promotions/records';
import { isTrustedHost } from '@/utils/links/url';

interface Props {
  data: PromotionComponent;
}
const SPACE_BESIDE = 40;

/** A text from the editors. The app renders the HTML itself, so that no script in it can run. */
export function K7CMSParagraphComponent({ data: { content } }: Props) {
  const width = Math.min(usePaneWidth(), COLUMN_WIDTH) - SPACE_BESIDE;
  if (!content) return null;
  return (
    <View style={styles.text}>
      <HtmlText html={content} width={width} style={html} />
    </View>
  );
}

/** A video, in a frame that cannot communicate with the app. */
export function K7VideoComponent({ data: { content = '', title = '' } }: Props) {
  if (!isTrustedHost(content)) return null;
  return <Frame uri={content} title={title} headers={provideEmbeddedHeaders(content, 'iframe')} style={styles.film} />;
}

const html = { color: palette.text };
const styles = StyleSheet.create({
  text: { ...centeredColumn, paddingHorizontal: 20, paddingVertical: 8 },
  film: { ...centeredColumn, height: 200 },
});
