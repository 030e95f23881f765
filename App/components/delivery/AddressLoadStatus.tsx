import { ActivityIndicator } from 'react-native';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';

/** Placeholder for the member's addresses, with a retry if they fail to load. */
export function AddressLoadStatus() {
  const hasFailed = useSelector(({ account }: RootState) => account.addressList === null);
  if (hasFailed) return <NetErrorButton onPress={() => AppStore.dispatch(AccountActions.getAddressList())} />;
  return <ActivityIndicator color={palette.brand} style={{ padding: 48 }} />;
}
