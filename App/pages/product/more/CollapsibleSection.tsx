import { StyleSheet, View, type ViewProps } from 'react-native';
import { CollapsibleText } from '@/components/product-page/CollapsibleText';
import { DescriptionHtml } from '@/components/product-page/description/DescriptionHtml';
import { palette } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { Section } from '../Section';

interface Props extends Pick<ViewProps, 'onLayout'> {
  title: string;
  html: string;
  /** Starts expanded, even if the text is long. */
  isOpen?: boolean;
  /** Test ID of the button that expands it. */
  id: string;
}

const SPACE_BESIDE = 60;

/** A section with a text from the shop. A long text is collapsed until it is tapped. */
export function CollapsibleSection({ title, html, isOpen, id, onLayout }: Props) {
  const width = usePaneWidth();
  return (
    <Section title={title} onLayout={onLayout}>
      <View style={styles.box}>
        <CollapsibleText preview={100} isOpen={isOpen} id={id}>
          <View style={styles.text}>
            <DescriptionHtml value={html} width={Math.max(0, width - SPACE_BESIDE)} />
          </View>
        </CollapsibleText>
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 15, borderRadius: 10, backgroundColor: palette.card },
  text: { paddingVertical: 15 },
});
