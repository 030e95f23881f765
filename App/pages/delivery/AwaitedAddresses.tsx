import { ActivityIndicator } from 'react-native';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';

/** Stands where the member's addresses will be, and offers another try when they do not come. */
export function AwaitedAddresses() {
  const hasFailed = useSelector(({ account }: RootState) => account.addressList === null);
  if (hasFailed) return <NetErrorButton onPress={() => AppStore.dispatch(AccountActions.getAddressList())} />;
  return <ActivityIndicator color={palette.brand} style={{ padding: 48 }} />;
}
