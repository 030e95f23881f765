/*
 * Draws a row with a heading at the left and an optional link at the right, or shimmering bars in
 * their place while loading. It keeps no state: what it shows comes from the props, and a press on
 * the link goes straight to the caller's onPress.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { Shimmer } from '@/components/loading/Shimmer';
import { font, palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * Without a title no heading is drawn, but its container still fills the row and so keeps the
   * link at the right end.
   */
  title?: string;
  icon?: ReactNode;
  postIcon?: ReactNode;
  /** The text of the link at the right end. */
  link?: string;
  onPress?: () => void;
  linkTestID?: keyof typeof TestIds;
  color?: string;
  fontSize?: number;
  /** The title takes up the remaining width. */
  deliveryDetail?: boolean;
  isLoading?: boolean;
  /**
   * Has the same effect as isLoading: either one brings up the shimmer.
   */
  loading?: boolean;
  shouldApplyCCSLayout?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The heading of a checkout section. */
export function TitleBar({
  title = '',
  icon,
  postIcon,
  link,
  onPress,
  linkTestID,
  color = palette.brand,
  fontSize = textStyles.label.fontSize,
  deliveryDetail = false,
  isLoading = false,
  loading = false,
  shouldApplyCCSLayout = false,
  style,
}: Props) {
  // Both variants share the bar style with its minimum height of 40, so the content below hardly
  // moves when loading ends.
  if (isLoading || loading)
    return (
      <View aria-hidden style={[styles.bar, style]}>
        <Shimmer width={90} />
        {!!link && <Shimmer width={40} />}
      </View>
    );
  // The link's spoken label adds the title, because a bare "Edit" says little by ear: link "Edit "
  // and title "Address" give "Edit, Address". An empty title is filtered out and leaves no comma.
  return (
    <View style={[styles.bar, style]}>
      <View {...testID(TestIds.viewTitleBar)} style={styles.title}>
        {icon}
        {!!title && (
          <Text
            role="heading"
            maxFontSizeMultiplier={1.5}
            style={[styles.text, { color, fontSize }, deliveryDetail && styles.wrapped]}
          >
            {title}
          </Text>
        )}
        {postIcon}
      </View>
      {!!link && (
        <Touchable
          {...testID(linkTestID)}
          accessibilityLabel={[link.trim(), title].filter(Boolean).join(', ')}
          visibleSize={20}
          onPress={onPress}
        >
          <Text maxFontSizeMultiplier={1.5} style={[styles.link, shouldApplyCCSLayout && styles.strong]}>
            {link}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Order matters in link: the font replaces equal keys of textStyles.link, and the weight is set
 * last.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 40,
    paddingVertical: 4,
  },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...textStyles.label, flexShrink: 1 },
  wrapped: { flex: 1 },
  link: { ...textStyles.link, ...font('Roboto-Regular'), fontWeight: 'normal' },
  strong: font('Roboto-Medium'),
});
