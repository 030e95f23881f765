import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IRadio } from '@/components/kit/IRadio';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import BaseActions, { type Language } from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  showModal: boolean;
  setShowModal: (isOpen: boolean) => void;
}

/** Each language by its own name, so that its readers find it. */
const languages = [
  { code: 'EN', name: 'English', id: TestIds.btnMyaccountModalLanguagemodalTouchableOpacity2 },
  { code: 'ZT', name: '中文', id: TestIds.btnMyaccountModalLanguagemodalTouchableOpacity3 },
] as const;

function LanguageModal({ setShowModal }: Pick<Props, 'setShowModal'>) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const chooseLanguage = (code: Language) => {
    if (code !== lang) AppStore.dispatch(BaseActions.changeLanguage(code));
    setShowModal(false);
  };
  return (
    <View role="radiogroup" aria-label={I18n.t('mySetting.language')} style={styles.content}>
      <Text role="heading" style={styles.title}>
        {I18n.t('mySetting.language')}
      </Text>
      {languages.map(({ code, name, id }) => (
        <Touchable
          key={code}
          {...testID(id)}
          role="radio"
          aria-checked={code === lang}
          onPress={() => chooseLanguage(code)}
          style={styles.row}
        >
          <Text style={styles.name}>{name}</Text>
          <IRadio checked={code === lang} />
        </Touchable>
      ))}
    </View>
  );
}

/** The bottom sheet to choose the app's language. */
export const LanguageModalForm = ({ showModal, setShowModal }: Props) => (
  <ConfirmActionSheet
    show={showModal}
    setShow={() => setShowModal(false)}
    backgroundOnPress={() => setShowModal(false)}
    buttonType="none"
    customHeight={200}
  >
    <LanguageModal setShowModal={setShowModal} />
  </ConfirmActionSheet>
);

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 460, alignSelf: 'center', paddingHorizontal: 20 },
  title: { ...textStyles.heading, marginBottom: 8, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 48 },
  name: textStyles.bodyLarge,
});
