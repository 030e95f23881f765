import { useState } from 'react';
import { Image, type ImageProps } from '@/components/kit/image';
import { Images } from '@/images';
import type { Profile } from '@/services/account/records';
import { returnVirtualCardfaceUrl } from '@/utils/account/MemberTierHelpers';

/** The image that the member has chosen for their card, or the default one. */
export function MemberCardImage({ profile, style }: { profile?: Profile; style?: ImageProps['style'] }) {
  const [hasFailed, setFailed] = useState(false);
  const uri = returnVirtualCardfaceUrl(profile);
  return (
    <Image
      source={uri && !hasFailed ? { uri } : Images.virtualCardFace}
      resizeMode="cover"
      onError={() => setFailed(true)}
      style={style}
    />
  );
}
