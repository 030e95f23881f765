import { StyleSheet } from 'react-native';
import { Image } from '@/components/kit/image';
import { isRemote } from '@/components/kit/image/url';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';

/** Image of the programme's card. The shop sets its URL as the message with this code. */
export function OfferCardFace({ code }: { code: string }) {
  const uri = findHybrisErrorMessage(code);
  return uri && isRemote(uri) ? <Image source={{ uri }} resizeMode="contain" style={styles.face} /> : null;
}

const styles = StyleSheet.create({ face: { width: 112, height: 70, alignSelf: 'center' } });
