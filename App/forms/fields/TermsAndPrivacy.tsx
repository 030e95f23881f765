import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { withoutAsterisk } from '@/components/form-kit/FieldFrame';
import { useStaticContent } from '@/components/home/useStaticContent';
import { HtmlText } from '@/components/kit/HtmlText';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';

interface Props {
  /** A sentence with the keys of the shop's own pages between percent signs, as in "I accept the %RULES%". */
  content: string;
  /** Only read on mount. */
  isSelected: boolean;
  /** Also called on mount, with the initial value. */
  onChangeSelected: (isSelected: boolean) => void;
  hideCheckBox?: boolean;
}

const openPage = (value: string) => handleModuleLink({ params: { value, contentType: 'EXURL' } });
const isWebAddress = (link: string) => /^https?:\/\/\S+$/i.test(link);
/** Other URLs, such as files on the device, are not opened. */
const isAddress = (link: string) => /^[a-z][\w+.-]*:\S*$/i.test(link);

/** A checkbox for accepting terms, with links to read them. */
export function TermsAndPrivacy({ content, isSelected, onChangeSelected, hideCheckBox = false }: Props) {
  const name = withoutAsterisk(content);
  const segments = name.split('%');
  const isKey = (index: number) => index % 2 === 1;
  const pages = useStaticContent(...segments.filter((_, index) => isKey(index)));
  const { width } = useWindowDimensions();
  const [isOn, setOn] = useState(isSelected);
  const [html, setHtml] = useState('');
  const [isOpen, setOpen] = useState(false);
  const tellFirst = useEffectEvent(() => onChangeSelected(isSelected));
  useEffect(() => {
    tellFirst();
  }, []);

  const parts = segments.map((text, index) => {
    const page = pages.find(({ key }) => key === text);
    // The titles arrive with the pages; until then a placeholder is shown.
    return { text: page?.title ?? (isKey(index) && !pages.length ? '…' : text), link: page?.value ?? '' };
  });
  const openLink = (link: string) => {
    if (isWebAddress(link)) openPage(link);
    else if (!isAddress(link)) {
      UxcamService.setScreenTag(UxcamEventNames.TNC);
      setHtml(link);
      setOpen(true);
    }
  };
  return (
    <View style={styles.row}>
      {!hideCheckBox && (
        <Touchable
          role="checkbox"
          aria-checked={isOn}
          accessibilityLabel={parts.map(({ text }) => text).join('')}
          visibleSize={20}
          onPress={() => {
            setOn(!isOn);
            onChangeSelected(!isOn);
          }}
        >
          <Image source={isOn ? Images.icon_check_clicked : Images.icon_check_normal} style={styles.box} />
        </Touchable>
      )}
      <Text style={styles.text}>
        {parts.map(({ text, link }, index) =>
          link ? (
            <Text key={index} role="link" onPress={() => openLink(link)} style={styles.link}>
              {text}
            </Text>
          ) : (
            text
          ),
        )}
        {name !== content && <Text style={styles.star}> *</Text>}
      </Text>
      <ConfirmActionSheet
        show={isOpen}
        showButton={false}
        setShow={() => setOpen(false)}
        backgroundOnPress={() => setOpen(false)}
      >
        <ScrollView contentContainerStyle={styles.page}>
          <HtmlText html={html} width={Math.min(width, MAX_WIDTH) - 32} />
        </ScrollView>
      </ConfirmActionSheet>
    </View>
  );
}

/** Longer lines are hard to read. */
const MAX_WIDTH = 560;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  box: { width: 20, height: 20 },
  text: { ...textStyles.body, flex: 1 },
  star: { color: palette.alert },
  link: { color: palette.brand, textDecorationLine: 'underline' },
  page: { width: '100%', maxWidth: MAX_WIDTH, alignSelf: 'center', padding: 16 },
});
