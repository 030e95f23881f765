import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, TextInput, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import type { Hide } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { renderNode } from './renderNode';

interface Named {
  name?: string;
}
export interface WishlistConfirmOptions {
  title?: ReactNode;
  footer?: ReactNode;
  okText?: string;
  cancelText?: string;
  onOk: (hidden: Hide, values: { name: string }) => void;
  onCancel: (hidden: Hide) => void;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /** The shopper's lists; no two may have one name. */
  wishList?: readonly Named[];
  /** The list that gets another name. */
  currentWishlistName?: Named;
}

/** Asks for the name of a shopping list. */
export function FormConfirm({
  title,
  footer,
  okText = 'OK',
  cancelText = 'Cancel',
  onOk,
  onCancel,
  btnStyle,
  titleStyle,
  wishList = [],
  currentWishlistName,
  hidden,
}: WishlistConfirmOptions & { hidden: Hide }) {
  const current = currentWishlistName?.name ?? '';
  const [name, setName] = useState(current);
  const [error, setError] = useState('');
  const [isFocused, setFocused] = useState(false);

  const confirm = () => {
    if (!name) setError(I18n.t('wishlist.inputListName'));
    else if (wishList.some((list) => list.name === name)) setError(I18n.t('wishlist.nameUsed'));
    else onOk(hidden, { name });
  };
  return (
    <View {...testID(TestIds.viewFormComfirm)} style={PopupStyles.wishlistContainer}>
      {renderNode(title, PopupStyles.wishlistTitle)}
      <View style={styles.field}>
        <Text role={error ? 'alert' : undefined} style={[styles.label, !!error && styles.error]}>
          {error || I18n.t('form.name')}
        </Text>
        <View style={[styles.line, isFocused && styles.focused]}>
          <TextInput
            aria-label={I18n.t('form.name')}
            value={name}
            placeholder={current ? undefined : I18n.t('wishlist.untitledList')}
            placeholderTextColor={Colors.grey}
            onChangeText={setName}
            onSubmitEditing={confirm}
            onFocus={() => setFocused(true)}
            onBlur={() => setFocused(false)}
            style={styles.input}
          />
          {!!name && (
            <Touchable accessibilityLabel={I18n.t('clear')} drawn={18} onPress={() => setName('')}>
              <IconSet.IClose type="min" color={Colors.grey} />
            </Touchable>
          )}
        </View>
      </View>
      {renderNode(footer, PopupStyles.wishlistContent)}
      <View style={PopupStyles.wishlistBtnBox}>
        <Touchable
          {...testID(TestIds.btnCommonHalf)}
          onPress={() => onCancel(hidden)}
          style={[PopupStyles.wishListCancelBtn, btnStyle]}
        >
          <Text style={[PopupStyles.cancelButtonText, titleStyle]}>{cancelText}</Text>
        </Touchable>
        <Touchable
          {...testID(TestIds.btnCommonHalf)}
          onPress={confirm}
          style={[PopupStyles.submitButton, btnStyle, !name && styles.empty]}
        >
          <Text style={[PopupStyles.submitButtonText, titleStyle]}>{okText}</Text>
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { marginTop: 24, marginBottom: 5, marginHorizontal: 20.5 },
  label: { ...font('Roboto-Regular'), fontSize: 12, lineHeight: 16, color: Colors.lightBlue },
  error: { color: '#F85A5A' },
  line: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: '#E6E7E8' },
  focused: { borderColor: Colors.lightBlue },
  input: {
    ...font('Roboto-Regular'),
    flex: 1,
    height: 44,
    fontSize: 16,
    color: Colors.lridium,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  empty: { backgroundColor: '#DDDDDD' },
});
