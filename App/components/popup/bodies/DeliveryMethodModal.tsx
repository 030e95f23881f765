import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { PopupButton } from './PopupButton';

export interface DeliveryMethodOptions {
  /** Whether click and collect is selected initially. */
  isCC?: boolean;
  lang?: string;
  navigation: { navigate(name: string, params?: object): void; push(name: string, params?: object): void };
  onOk: (hidden: HidePopup) => void;
}

const METHODS = [
  { clickncollect: false, label: 'hd', selected: Images.HDselected, unselected: Images.HDunselected },
  { clickncollect: true, label: 'cc', selected: Images.CNCselected, unselected: Images.CNCunselected },
] as const;

export function DeliveryMethodModal({
  isCC = false,
  lang,
  navigation,
  onOk,
  hidden,
}: DeliveryMethodOptions & { hidden: HidePopup }) {
  const [isPickup, setIsPickup] = useState(isCC);
  const confirm = () => {
    if (isPickup) navigation.push('Delivery', { comeFrom: 'selectModal' });
    else navigation.navigate('Delivery', { comeFrom: 'selectModalHD' });
    onOk(hidden);
  };
  return (
    <View style={PopupStyles.container}>
      <Text style={PopupStyles.title}>
        {I18n.t('delivery.choosingMethodTitle')}
        {'\n'}
        {I18n.t(isPickup ? 'cc' : 'hd')}
      </Text>
      <View role="radiogroup" style={styles.row}>
        {METHODS.map(({ clickncollect, label, selected, unselected }) => {
          const isChosen = clickncollect === isPickup;
          return (
            <Touchable
              key={label}
              role="radio"
              aria-checked={isChosen}
              onPress={() => setIsPickup(clickncollect)}
              style={[styles.box, { padding: isEnglish(lang) ? 15 : 8 }, isChosen && styles.chosen]}
            >
              <Image source={isChosen ? selected : unselected} resizeMode="contain" style={styles.picture} />
              <Text style={[styles.label, isChosen && styles.chosenLabel]}>{I18n.t(label)}</Text>
              {isChosen && <Image source={Images.tickButton} style={styles.tick} />}
            </Touchable>
          );
        })}
      </View>
      <PopupButton title={I18n.t('ok')} onPress={confirm} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', margin: 24, marginTop: 8 },
  box: {
    width: 120,
    height: 135,
    alignItems: 'center',
    justifyContent: 'space-between',
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 10,
  },
  chosen: { borderColor: palette.brand },
  picture: { width: 90, height: 77 },
  label: { ...textStyles.caption, textAlign: 'center' },
  chosenLabel: { ...font('Roboto-Medium'), color: palette.brand },
  tick: { position: 'absolute', top: -10, right: -10, width: 20, height: 20 },
});
