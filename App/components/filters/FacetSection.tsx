import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckBox } from '@/components/kit/CheckBox';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Value {
  code: string;
  name: string;
  /** How many products would be left. */
  count: number;
  isTicked: boolean;
}
interface Props {
  name: string;
  values: readonly Value[];
  onTick: (code: string) => void;
}

/** So many values tell what a facet is about. */
const FIRST = 6;

export function FacetSection({ name, values, onTick }: Props) {
  const [isOpen, setOpen] = useState(false);
  const shown = isOpen ? values : values.filter(({ isTicked }, index) => index < FIRST || isTicked);
  return (
    <View style={styles.section}>
      <Text role="heading" aria-level={3} style={styles.name}>
        {name}
      </Text>
      {shown.map(({ code, name: label, count, isTicked }) => (
        <CheckBox
          key={code}
          id={code}
          checked={isTicked}
          name={count > 0 ? `${label} (${count})` : label}
          numberOfLines={2}
          disabled={count === 0 && !isTicked}
          change={() => onTick(code)}
          wrapStyle={styles.value}
          labelStyle={styles.label}
        />
      ))}
      {values.length > FIRST && (
        <Touchable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.more}>
          <Text style={styles.moreText}>{I18n.t(isOpen ? 'filter.showLess' : 'filter.showAll')}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 14, borderTopWidth: 1, borderTopColor: palette.line },
  name: { ...textStyles.subheading, paddingBottom: 6 },
  value: { minHeight: 40, marginBottom: 0 },
  label: textStyles.body,
  more: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 40 },
  moreText: textStyles.link,
});
