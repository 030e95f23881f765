import { StyleSheet } from 'react-native';
import { Notice } from '@/components/kit/Notice';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';

interface Props {
  hasFailed: boolean;
  /** Says what could not be loaded. */
  title?: TextKey;
  retry: () => void;
}

/** Shown while orders are loading, and if they could not be loaded. */
export const OrderLoadStatus = ({ hasFailed, title = 'order.loadFailed', retry }: Props) =>
  hasFailed ? (
    <Notice image={Images.cartEmptyPlaceholder} title={I18n.t(title)} label={I18n.t('tryAgain')} onPress={retry} />
  ) : (
    <SkeletonBlocks
      count={4}
      containerStyle={styles.content}
      blockStyle={styles.coming}
      itemsStyles={[styles.short, styles.bar, styles.bar]}
    />
  );

const styles = StyleSheet.create({
  content: { ...centeredColumn, gap: 10, padding: 10 },
  coming: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  short: { width: '45%', height: 18, borderRadius: 4 },
  bar: { width: '100%', height: 14, borderRadius: 4 },
});
