import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CartBtn } from '@/components/cart/CartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import type { PlpPdpSplitState } from '@/components/split/usePlpPdpSplit';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  /** Base64, with or without the prefix of a data URL. */
  photo: string;
  split: PlpPdpSplitState;
  children: ReactNode;
}

const PNG = 'data:image/png;base64';

/** The results of an image search, below the photo. */
export const ImageSearchPage = ({ photo, split, children }: Props) => (
  <PlpPdpSplitView
    split={split}
    left={
      <View style={styles.page}>
        <PrimaryHeader
          title={
            <View style={styles.title}>
              {!!photo && (
                <Image
                  source={{ uri: photo.startsWith(PNG) ? photo : `${PNG},${photo}` }}
                  // The photo is private, so it must not be stored on the device.
                  cachePolicy="memory"
                  style={styles.photo}
                />
              )}
              <Text role="heading" style={styles.name}>
                {I18n.t('search.result')}
              </Text>
            </View>
          }
          extraComponent={<HeaderBackground type="lmtBlue" />}
          right={<CartBtn />}
        />
        <View style={styles.page}>{children}</View>
      </View>
    }
  />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  photo: { width: 28, height: 28, borderRadius: 14 },
  name: { ...textStyles.title, color: palette.onDark },
});
