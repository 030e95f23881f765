import { StyleSheet, Text, View } from 'react-native';
import { useRowSettings } from '@/components/cart-rows/RowSettings';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface StripProps {
  text: TextKey;
  count: number;
  id: string;
  onPress?: () => void;
}

const UndoButton = ({ text, count, id, onPress }: StripProps) =>
  count > 0 && (
    <Touchable {...testID(id)} onPress={onPress} style={styles.strip}>
      <Text style={styles.text}>{I18n.t(text, { n: count })}</Text>
      <View style={styles.undo}>
        <Image source={Images.undo} style={styles.icon} />
        <Text style={styles.label}>{I18n.t('cart$.itemsChangeUndo')}</Text>
      </View>
    </Touchable>
  );

/** How many lines of a group will be removed or moved to a list, with buttons to undo that. */
export function UndoEdits({ removed, moved }: { removed: number; moved: number }) {
  const { undoRemovals, undoWishlistMoves } = useRowSettings();
  return (
    <>
      <UndoButton
        text="cart$.itemsRemoved"
        count={removed}
        id={TestIds.cartEditButtonUndoDelete}
        onPress={undoRemovals}
      />
      <UndoButton
        text="cart$.itemsMovedToWishlist"
        count={moved}
        id={TestIds.cartEditButtonUndoChange}
        onPress={undoWishlistMoves}
      />
    </>
  );
}

const styles = StyleSheet.create({
  strip: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 14,
    borderTopWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.brandTint,
  },
  text: textStyles.body,
  undo: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 18, height: 18 },
  label: textStyles.link,
});
