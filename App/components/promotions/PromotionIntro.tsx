import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { TestIds } from '@/utils/testIds';
import { ExpandableText } from './ExpandableText';

function PromotionTerms({ longText, onCancel }: { longText: string; onCancel: () => void }) {
  return (
    <AutoOpenSheet
      snapPoints={['70%']}
      closeID={TestIds.btnPromotionPromotiontermsTouchableOpacity1}
      onClosed={onCancel}
    >
      <Text role="heading" style={styles.heading}>
        {I18n.t('mySetting.termsConditions')}
      </Text>
      <ScrollView contentContainerStyle={styles.terms}>
        <Text style={textStyles.body}>{longText}</Text>
      </ScrollView>
    </AutoOpenSheet>
  );
}

interface Props {
  image?: string;
  text?: string;
  terms?: string;
  toggleID?: string;
}

/** The image, text and terms above the products of a promotion or a topic, if there are any. */
export function PromotionIntro({ image, text, terms, toggleID }: Props) {
  const [isOpen, setOpen] = useState(false);
  if (!image && !text && !terms) return null;
  return (
    <View style={styles.story}>
      {!!image && <Image source={{ uri: image }} style={styles.picture} />}
      {!!text && <ExpandableText text={text} toggleID={toggleID} />}
      {!!terms && (
        <Touchable visibleSize={20} onPress={() => setOpen(true)} style={styles.link}>
          <Text style={textStyles.link}>{I18n.t('mySetting.termsConditions')}</Text>
        </Touchable>
      )}
      {isOpen && <PromotionTerms longText={terms ?? ''} onCancel={() => setOpen(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  story: { ...centeredColumn, gap: 10, padding: 10 },
  picture: { width: '100%', aspectRatio: 2.5, borderRadius: 8, backgroundColor: palette.fill },
  link: { alignSelf: 'center' },
  heading: { ...textStyles.heading, paddingBottom: 10, textAlign: 'center' },
  terms: { paddingHorizontal: 20, paddingBottom: 40 },
});
