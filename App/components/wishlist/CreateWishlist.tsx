/*
 * Asks for a name, creates a wishlist with it and reloads the member's lists into the store. The
 * form closes once the reload has succeeded or failed, but stays open with the typed name if the
 * creation itself fails. Other screens learn of the new list through the store, as `close` passes
 * nothing on.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { TextField } from '@/components/form-kit/TextField';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import WishListActions from '@/store/wishlist/slice';
import { TestIds, testID } from '@/utils/testIds';
import { ScreenOverlay } from './ScreenOverlay';

/**
 * Creates the list first and reloads second, because the reloaded lists are searched for the code
 * that the creation returned. It handles a failed request itself, so callers can ignore the
 * promise.
 */
async function createList(name: string, close: () => void) {
  Loading.show(true, true);
  try {
    // Both callbacks below need this code: one to find the new list, the other to add it to the
    // store.
    const { code } = await WishlistApi.createWishlist(name);
    const onSuccess = ({ data }: { data?: { wishlists?: readonly { code?: string; isPrivate?: boolean }[] } }) => {
      UxcamEvents.newWishlistEvent();
      // If the reloaded lists lack the code, this is undefined, and the event reports 'Public'.
      const isPrivate = data?.wishlists?.find((list) => list.code === code)?.isPrivate;
      UxcamEvents.wishlistPrivacyEvent({ privacy: isPrivate ? 'Private' : 'Public' });
      close();
    };
    // The list has been created even if reloading fails. If the form stayed open, the member might create it again.
    const onFailure = () => {
      const { wishList } = AppStore.getState().wishList;
      // Puts the new list after the known ones, so [Picnic] becomes [Picnic, new list] and can be
      // chosen without a reload. The entry has no `isDefault`, so it is shown under its own name.
      AppStore.dispatch(WishListActions.getWishListSuccess([...wishList, { code, name }]));
      close();
    };
    // The reload is not awaited: `createList` may finish before either callback closes the form.
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, onSuccess, onFailure));
  } catch (error) {
    // `close` is not called on this path, so the member can change the name and try again.
    Popup.Alert({
      animationType: 'fade',
      title: I18n.t('numberStep.wishlistExist'),
      content: mapHybrisErrorCodeToMessage(getHybrisErrorCode(error as ApiError)),
      // Both buttons only hide the popup; the form behind it remains.
      onOk: (hidden) => hidden(),
      onCancel: (hidden) => hidden(),
    });
  } finally {
    // Runs after success and failure alike, so the loading indicator cannot outlast a failed
    // request.
    Loading.hidden();
  }
}

/** A form to create a wishlist. */
export function CreateWishlist({ close }: { close: () => void }) {
  // The text lives only in this component, so closing the form discards it.
  const [name, setName] = useState('');
  const confirm = useSingleFlight(() => createList(name, close));
  return (
    <ScreenOverlay align="center" onClose={close}>
      <View style={PopupStyles.wishlistContainer}>
        <Text {...testID(TestIds.txtCreateListHeading)} role="heading" style={PopupStyles.wishlistTitle}>
          {I18n.t('wishlist.newWishlist')}
        </Text>
        <View style={PopupStyles.textInputGrp}>
          <TextField
            {...testID(TestIds.inputWishlistName)}
            label={I18n.t('form.name')}
            labelStyle={{ ...textStyles.bright, color: palette.active }}
            placeholder={I18n.t('wishlist.untitledList')}
            value={name}
            onChangeText={setName}
            accessory={
              <Touchable accessibilityLabel={I18n.t('clear')} visibleSize={20} onPress={() => setName('')}>
                <Image source={Images.text_clear} style={{ width: 20, height: 20 }} />
              </Touchable>
            }
          />
        </View>
        <View style={PopupStyles.wishlistBtnBox}>
          <Touchable
            {...testID(TestIds.btnCancelWishlist)}
            onPress={close}
            style={[PopupStyles.cancelButton, PopupStyles.wishListCancelBtn]}
          >
            <Text style={PopupStyles.cancelButtonText}>{I18n.t('wishlist.cancel')}</Text>
          </Touchable>
          <Touchable {...testID(TestIds.btnCreate)} onPress={() => void confirm()} style={PopupStyles.submitButton}>
            <Text style={PopupStyles.submitButtonText}>{I18n.t('wishlist.confirm')}</Text>
          </Touchable>
        </View>
      </View>
    </ScreenOverlay>
  );
}
