import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import type { RouteName } from '@/navigation/params';
import type { Profile } from '@/services/account/records';
import { abandonSignUp } from '@/store/account/LoginUtils';
import { useHandedOverSecrets } from '@/utils/account/handOverSecrets';
import { decryptToken } from '@/utils/CryptoUtils';

/** A customer who has logged in but is not a member yet. The credentials are for the next login. */
export function useTemporaryCustomer(route: RouteName) {
  const { profile = {}, ...credentials } = useHandedOverSecrets(route);
  const { accessToken } = credentials;
  const navigation = useNavigation();
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (accessToken) abandonSignUp();
      }),
    [accessToken, navigation],
  );
  /** The profile for the forms, with the e-mail address decrypted. */
  const knownDefaults = useMemo(() => {
    const { defaultAddress, ...rest }: Profile = profile;
    const email = decryptToken(defaultAddress?.email, defaultAddress?.iv);
    return { ...rest, ...(email && { defaultAddress: { ...defaultAddress, email } }) };
  }, [profile]);
  return { ...credentials, profile: knownDefaults };
}
