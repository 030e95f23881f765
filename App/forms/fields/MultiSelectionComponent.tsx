import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import type { FieldOption } from '@/services/forms/records';

interface Props {
  item: FieldOption;
  selectedIds: readonly string[];
  onToggle: (id: string) => void;
  displayOnly?: boolean;
}

/** One option of a multiple-choice question. */
export function MultiSelectionComponent({ item: { id, label }, selectedIds, onToggle, displayOnly = false }: Props) {
  const isExpress = useIsExpress();
  const isChosen = selectedIds.includes(id);
  const variantStyles = styles[isExpress ? 'express' : 'standard'];
  const chosen = styles[isExpress ? 'expressChosen' : 'standardChosen'];
  return (
    <Touchable
      role="checkbox"
      aria-checked={isChosen}
      disabled={displayOnly}
      visibleSize={36}
      onPress={() => onToggle(id)}
      style={[styles.pill, variantStyles, isChosen && chosen]}
    >
      <Text
        style={[
          displayOnly ? styles.small : styles.text,
          isChosen && styles.bold,
          isChosen && !isExpress && styles.onDark,
        ]}
      >
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 18,
  },
  standard: { backgroundColor: palette.brandTint },
  standardChosen: { backgroundColor: palette.brand },
  express: { backgroundColor: palette.accentTint },
  expressChosen: { backgroundColor: palette.accent },
  text: textStyles.body,
  small: { ...textStyles.caption, color: palette.text },
  bold: font('Roboto-Bold'),
  onDark: { color: palette.onDark },
});
