import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { ArrowDown } from '@/components/icons';
import { IRadio } from '@/components/kit/IRadio';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The options, in order. */
  data: readonly string[];
  /** Index of the current option; -1 for none. */
  activityIndex: number;
  handler: (previous: number, chosen: number) => void;
  bgColor?: string;
  activityTintColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  sortModelStyle?: StyleProp<ViewStyle>;
  modalWrapperStyle?: StyleProp<ViewStyle>;
}

/** A pill with the current option. Pressing it shows all of them. */
export function CategoryModal({
  data,
  activityIndex,
  handler,
  bgColor = 'transparent',
  activityTintColor = featureColors.listing.sorting,
  titleStyle,
  sortModelStyle,
  modalWrapperStyle,
}: Props) {
  const [openModal, setOpenModal] = useState(false);
  const [{ told, current }, set] = useState({ told: activityIndex, current: activityIndex });
  if (told !== activityIndex) set({ told: activityIndex, current: activityIndex });

  const itemOnPress = (index: number) => {
    setOpenModal(false);
    set({ told: activityIndex, current: index });
    handler(current, index);
  };
  const close = () => setOpenModal(false);
  return (
    <>
      <Touchable
        {...testID(TestIds.btnSorting)}
        accessibilityLabel={[I18n.t('sorterFilterBar.sortBy'), data[current]].filter(Boolean).join(': ')}
        aria-expanded={openModal}
        visibleSize={PILL_HEIGHT}
        onPress={() => setOpenModal(true)}
        style={[styles.pill, { backgroundColor: bgColor }, sortModelStyle]}
      >
        <Text numberOfLines={1} style={[styles.choice, { color: activityTintColor }, titleStyle]}>
          {data[current]}
        </Text>
        <ArrowDown thin type="min" color={activityTintColor} style={styles.arrow} />
      </Touchable>
      <ConfirmActionSheet show={openModal} setShow={close} backgroundOnPress={close} buttonType="none">
        <View {...testID(TestIds.viewSorting)} role="radiogroup" style={[styles.sheet, modalWrapperStyle]}>
          <Text {...testID(TestIds.txtSortingTitle)} role="heading" style={styles.title}>
            {I18n.t('sorterFilterBar.sortBy')}
          </Text>
          <ScrollView>
            <Options data={data} current={current} onChoose={itemOnPress} />
          </ScrollView>
        </View>
      </ConfirmActionSheet>
    </>
  );
}

interface OptionsProps {
  data: readonly string[];
  current: number;
  onChoose: (index: number) => void;
}

/** The sheet does not re-render after it has opened, so the selected option is tracked here. */
function Options({ data, current, onChoose }: OptionsProps) {
  const [chosen, setChosen] = useState<number>();
  const marked = chosen ?? current;
  return data.map((label, index) => (
    <Touchable
      {...testID(TestIds.btnSortingOption)}
      key={label}
      role="radio"
      aria-checked={index === marked}
      accessibilityLabel={label}
      onPress={() => {
        // While the sheet closes, further taps are ignored.
        if (chosen !== undefined) return;
        setChosen(index);
        onChoose(index);
      }}
      style={[styles.option, index > 0 && styles.divided]}
    >
      <Text style={[styles.label, index === marked && styles.marked]}>{label}</Text>
      <IRadio checked={index === marked} />
    </Touchable>
  ));
}

const PILL_HEIGHT = 32;
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    height: PILL_HEIGHT,
    flexShrink: 1,
    paddingLeft: 14,
    paddingRight: 6,
    borderRadius: PILL_HEIGHT / 2,
  },
  choice: { ...textStyles.label, flexShrink: 1 },
  arrow: { width: 24, height: 24 },
  sheet: { flexShrink: 1, paddingHorizontal: 16, paddingBottom: 12 },
  title: { ...textStyles.heading, paddingBottom: 8, textAlign: 'center' },
  option: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 50 },
  divided: { borderTopWidth: 1, borderTopColor: palette.line },
  label: textStyles.bodyLarge,
  marked: font('Roboto-Medium'),
});
