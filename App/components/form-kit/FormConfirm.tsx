import { useState, type ReactNode } from 'react';
import { Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { renderNode } from '@/components/popup/bodies/renderNode';
import type { HidePopup } from '@/components/popup/Popup';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { FormItem } from './FormItem';
import { FormKit } from './FormKit';

interface Named {
  name?: string;
}
export interface WishlistConfirmOptions {
  title?: ReactNode;
  footer?: ReactNode;
  okText?: string;
  cancelText?: string;
  onOk: (hidden: HidePopup, values: { name: string }) => void;
  onCancel: (hidden: HidePopup) => void;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /** The member's existing lists, because names must be unique. */
  wishList?: readonly Named[];
  /** The list to rename. */
  currentWishlistName?: Named;
}

/** Asks for the name of a wishlist. */
export const FormConfirm = FormKit.create({ name: 'Add_WishList_Form' })<
  WishlistConfirmOptions & { hidden: HidePopup }
>(({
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
  form: { getFieldDecorator, errorList, addError, validate },
}) => {
  const current = currentWishlistName?.name ?? '';
  const [typed, setTyped] = useState(current);

  const confirm = () =>
    validate((isValid, { name = '' }) => {
      if (!isValid) return;
      if (wishList.some((list) => list.name === name)) addError({ name: 'name', message: I18n.t('wishlist.nameUsed') });
      else onOk(hidden, { name });
    });
  return (
    <View {...testID(TestIds.viewFormComfirm)} style={PopupStyles.wishlistContainer}>
      {renderNode(title, PopupStyles.wishlistTitle)}
      <FormItem
        label={I18n.t('form.name')}
        name="name"
        fieldOption={{
          rules: [{ required: true, message: I18n.t('wishlist.inputListName') }],
          defaultValue: current,
        }}
        getFieldDecorator={getFieldDecorator}
        errorList={errorList}
        errorBefore
        inputProps={{
          placeholder: current ? undefined : I18n.t('wishlist.untitledList'),
          onChangeText: setTyped,
          onSubmitEditing: confirm,
          lightClearIcon: true,
        }}
        style={PopupStyles.textInputGrp}
      />
      {renderNode(footer, PopupStyles.wishlistContent)}
      <View style={PopupStyles.wishlistBtnBox}>
        <Touchable
          {...testID(TestIds.btnCommonHalf)}
          onPress={() => onCancel(hidden)}
          style={[PopupStyles.cancelButton, PopupStyles.wishListCancelBtn, btnStyle]}
        >
          <Text style={[PopupStyles.cancelButtonText, titleStyle]}>{cancelText}</Text>
        </Touchable>
        <Touchable
          {...testID(TestIds.btnCommonHalf)}
          onPress={confirm}
          style={[PopupStyles.submitButton, btnStyle, !typed && { backgroundColor: palette.disabled }]}
        >
          <Text style={[PopupStyles.submitButtonText, titleStyle]}>{okText}</Text>
        </Touchable>
      </View>
    </View>
  );
});
