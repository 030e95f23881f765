import { StyleSheet, View } from 'react-native';
import { I18n } from '@/i18n';
import { validatorPwd } from '@/utils/account/passwords';
import { Rule } from './Rule';

const RULES = {
  passwordCharacter: 'signUp.characterNum',
  passwordDigit: 'signUp.atLeastOneNum',
  passwordUpperCase: 'signUp.oneUpperLetter',
  passwordLowerCase: 'signUp.oneLowerLetter',
} as const;

/** The rules for a new password, with a tick for each that is met. */
export function PwValid({ value }: { value: string }) {
  const broken = validatorPwd(value, { pwd: value }).map(({ message }) => message);
  return (
    <View style={styles.rules}>
      {Object.entries(RULES).map(([name, text]) => (
        <View key={name} style={styles.half}>
          <Rule text={I18n.t(text)} isMet={!broken.includes(name)} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rules: { flexDirection: 'row', flexWrap: 'wrap' },
  half: { width: '50%', paddingRight: 8 },
});
