import { StyleSheet, View } from 'react-native';
import { Rule } from '@/components/form-kit/Rule';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { FieldConstraint } from '@/services/forms/records';
import { TestIds } from '@/utils/testIds';

export interface PasswordRequirements {
  isIncludeNumber?: boolean;
  isIncludeCaptitalLetter?: boolean;
  isIncludeSymbols?: boolean;
}

/** Shows which requirements a new password meets while it is typed. */
export const PasswordRules = ({
  value,
  isIncludeNumber,
  isIncludeCaptitalLetter,
  isIncludeSymbols,
}: PasswordRequirements & { value: string }) => (
  <>
    {isIncludeNumber && (
      <Rule
        id={TestIds.commonK7TextPasswordCheckingIncludingNumber}
        text={I18n.t('password_checking_including_number')}
        isMet={/\d/.test(value)}
      />
    )}
    {isIncludeCaptitalLetter && (
      <Rule
        id={TestIds.commonK7TextPasswordCheckingCaptialLetter}
        text={I18n.t('password_checking_captial_letter')}
        isMet={/[A-Z]/.test(value)}
      />
    )}
    {isIncludeSymbols && (
      <Rule
        id={TestIds.commonK7TextPasswordCheckingSymbols}
        text={I18n.t('password_checking_symbols')}
        isMet={!!value && !/[!-/:-@[-`{-~]/.test(value)}
      />
    )}
  </>
);

/** Some labels already mark the field as required, so these rules are left out. */
const HIDDEN_RULES = new Set(['K7N0053', 'K7N0064', 'K7N0025']);

/** The server's constraints for a field, each with whether it is met. */
export const ServerRules = ({ rules }: { rules: readonly FieldConstraint[] }) => (
  <View style={styles.columns}>
    {rules
      .filter(({ type, msgCode = '' }) => !(type === 'required' && HIDDEN_RULES.has(msgCode)))
      .map(({ msgCode = '', message, isSuccess = false }, index) => (
        <View key={`${index}_${msgCode}`} style={styles.column}>
          <Rule
            id={TestIds.commonK7InputTextHints}
            text={MessageCatalog.getMessage(msgCode) || message || msgCode}
            isMet={isSuccess}
          />
        </View>
      ))}
  </View>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', flexWrap: 'wrap' },
  column: { width: '50%', paddingRight: 8 },
});
