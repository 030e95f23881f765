/*
 * Draws cards of setting rows. SettingCard looks up a component by the row's `theme` and tells it
 * its position, which Line needs for the divider. Rows that react to a press wrap Line in Button.
 * The language and biometrics rows read their state from the store and change it by dispatching,
 * so what they show follows the store and not the press itself.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import OneTrustManager, { OneTrustLanguageCode, showPreferenceUI } from '@/analytics/consent/OneTrustManager';
import { ArrowForWard } from '@/components/icons';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import type { RouteName, RouteParams } from '@/navigation/params';
import { showDisablePopup, showEnablePopup } from '@/store/account/biometricPopups';
import BiometricActions from '@/store/account/biometricsSlice';
import AppStore from '@/store/AppStore';
import BaseActions, { type Language } from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { Toggle } from './Toggle';
import { usePushNotifications } from './usePushNotifications';

export interface SettingRow {
  /** The key of a text, or the text itself. */
  title: string;
  /**
   * Taken from the component map below, so a new kind of row needs only a new entry there, and a
   * misspelled theme does not compile.
   */
  theme: keyof typeof SettingRows;
  jumpPath?: RouteName;
  /**
   * Loosely typed here. `linkToScreen` is what checks the params against the screen, so build
   * links with it.
   */
  params?: object;
  /** Text at the end of a read-only row. */
  subtitle?: string;
}
interface Props extends SettingRow {
  index: number;
  length: number;
  /** Runs before the language changes. */
  callback?: () => void;
}

/** The props of a row that opens a screen. */
export const linkToScreen = <Name extends RouteName>(jumpPath: Name, params?: RouteParams[Name]) =>
  ({ theme: 'default', jumpPath, params }) as const;

/**
 * `end` is whatever stands at the right edge: an arrow, a text, a toggle or the language choice.
 */
type LineProps = Pick<Props, 'title' | 'index' | 'length'> & { end: ReactNode; titleLines?: number };
/**
 * The last row gets no divider: of three rows, those with index 0 and 1 have one, and index 2 has
 * none.
 */
const Line = ({ title, index, length, end, titleLines }: LineProps) => (
  <View style={[styles.row, index < length - 1 && styles.divided]}>
    <Text numberOfLines={titleLines} style={styles.title}>
      {I18n.textOf(title)}
    </Text>
    {end}
  </View>
);

const arrow = <ArrowForWard thin type="min" color={palette.faded} />;
/**
 * The label comes after the spread props, so the row's title is always what a screen reader
 * announces.
 */
const Button = ({ row, end, ...props }: TouchableProps & { row: Props; end: ReactNode }) => (
  <Touchable {...props} accessibilityLabel={I18n.textOf(row.title)}>
    <Line {...row} end={end} />
  </Touchable>
);

function DefaultRow(row: Props) {
  const { title, jumpPath, params, subtitle } = row;
  const navigation = useNavigation();
  // Compared with undefined and not tested for truth, so a row with an empty subtitle stays
  // read-only. A version such as "3.2.1 321" is shown as "V3.2.1 321", but the device ID is shown
  // as it is.
  if (subtitle !== undefined) {
    const text = title === 'Device ID' ? subtitle : `V${subtitle}`;
    return <Line {...row} end={<Text style={styles.subtitle}>{text}</Text>} />;
  }
  // Without a `jumpPath` a press does nothing.
  const openPage = () => jumpPath && navigation.dispatch(CommonActions.navigate(jumpPath, params));
  return <Button row={row} end={arrow} onPress={openPage} />;
}

/** Each language by its own name, so that its readers find it. */
const languages = [
  { code: 'ZT', name: '中文', id: TestIds.btnMyaccountComponentsListitemTouchableOpacity1 },
  { code: 'EN', name: 'English', id: TestIds.btnMyaccountComponentsListitemTouchableOpacity2 },
] as const;

function LanguageRow(row: Props) {
  // Undefined without a session, and then neither language is marked as chosen.
  const current = useSelector(({ base }: RootState) => base.session?.lang);
  const chooseLanguage = (lang: Language) => {
    // Choosing the current language again skips the callback and the dispatch. The callback has to
    // come first, as callers rely on running before the change.
    if (lang !== current) {
      row.callback?.();
      AppStore.dispatch(BaseActions.changeLanguage(lang));
    }
    // Runs even if the language was already chosen. The language is passed explicitly, and the
    // result is not awaited.
    void OneTrustManager.init(inLanguage(OneTrustLanguageCode, lang));
  };
  const choice = (
    <View role="radiogroup" aria-label={I18n.textOf(row.title)} style={styles.choice}>
      {languages.map(({ code, name, id }) => (
        <CustomTouchableOpacity
          key={code}
          {...testID(id)}
          role="radio"
          aria-checked={code === current}
          visibleSize={SEGMENT}
          onPress={() => chooseLanguage(code)}
          style={[styles.segment, code === current && styles.chosen]}
        >
          <Text style={[styles.language, code === current && styles.chosenText]}>{name}</Text>
        </CustomTouchableOpacity>
      ))}
    </View>
  );
  return <Line {...row} end={choice} />;
}

function PushNotificationRow(row: Props) {
  const { isOn, change } = usePushNotifications();
  return (
    <Button
      row={row}
      {...testID(TestIds.btnMyaccountComponentsListitemTouchableOpacity3)}
      role="switch"
      aria-checked={isOn}
      onPress={() => void change()}
      end={<Toggle id={TestIds.btnMyaccountComponentsListitemTouchableOpacity4} isOn={isOn} />}
    />
  );
}

function BiometricsRow(row: Props) {
  // The account linked on this device must be the one logged in. The first check matters: without
  // it, a missing account and a missing email would be equal and count as linked.
  const isLinked = useSelector(({ base: { profileInfo }, biometrics: { linkedAccount } }: RootState) =>
    Boolean(linkedAccount && linkedAccount === profileInfo?.defaultAddress?.email),
  );
  // A press only opens a popup. The link changes when its `onOk` runs, so the toggle stays as it
  // was if the shopper declines.
  const change = useSingleFlight(() =>
    isLinked
      ? showDisablePopup({ onOk: () => void AppStore.dispatch(BiometricActions.unlinkBiometrics()) })
      : showEnablePopup({ onOk: () => void AppStore.dispatch(BiometricActions.linkBiometrics()) }),
  );
  return (
    <Button
      row={row}
      role="switch"
      aria-checked={isLinked}
      onPress={() => void change()}
      end={<Toggle isOn={isLinked} />}
    />
  );
}

const CookiesRow = (row: Props) => <Button row={row} end={arrow} onPress={showPreferenceUI} />;

/** The component for each `theme` of a row. */
export const SettingRows = {
  default: DefaultRow,
  language: LanguageRow,
  biometrics: BiometricsRow,
  pushNotification: PushNotificationRow,
  Cookies: CookiesRow,
};

/** A group of rows on a card. */
export const SettingCard = ({ rows, callback }: { rows: readonly SettingRow[]; callback?: () => void }) => (
  <View style={styles.card}>
    {rows.map((row, index) => {
      // Titles serve as keys, so they must be unique within a card. The callback goes to every
      // row, but only LanguageRow uses it.
      const Row = SettingRows[row.theme];
      return <Row key={row.title} {...row} index={index} length={rows.length} callback={callback} />;
    })}
  </View>
);

/**
 * Shared by the height of a language button and the `visibleSize` given to its touchable. Half of
 * it, 16, rounds the button fully, and the 3 points of padding around it explain the outer radius
 * of 19.
 */
const SEGMENT = 32;
const styles = StyleSheet.create({
  card: { paddingHorizontal: 16, borderRadius: 12, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 54, paddingVertical: 6 },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: palette.line },
  title: { ...textStyles.bodyLarge, flex: 1 },
  subtitle: { ...textStyles.body, flexShrink: 1, textAlign: 'right', color: palette.quietText },
  choice: { flexDirection: 'row', padding: 3, borderRadius: 19, backgroundColor: palette.fill },
  segment: {
    minWidth: 72,
    height: SEGMENT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: SEGMENT / 2,
  },
  chosen: { backgroundColor: palette.brand },
  language: textStyles.tab,
  chosenText: { color: palette.onDark },
});
