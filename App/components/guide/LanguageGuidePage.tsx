/*
 * Renders the guide page on which the shopper picks a language, as a radio group with one pill per
 * entry of the list. The page keeps no state: which pill is chosen is worked out from the i18n
 * module during rendering, and a tap only passes the code to changeLanguage. The mark therefore
 * moves when the parent renders this page again after the change.
 */
import { StyleSheet, Text, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { IllustratedText } from '@/components/illustrations/IllustratedText';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import { GuidePage, GuideTitle } from './GuidePage';

/** Each language by its own name, so that everybody finds theirs. */
const LANGUAGES = [
  { code: 'zh', name: '中文' },
  { code: 'en', name: 'English' },
] as const;
/**
 * Derived from the list, so it is 'zh' | 'en'. An entry added there widens what changeLanguage
 * must accept.
 */
export type GuideLanguage = (typeof LANGUAGES)[number]['code'];

export const LanguageGuidePage = ({ changeLanguage }: { changeLanguage: (code: GuideLanguage) => void }) => (
  <GuidePage>
    <IllustratedText image={Images.guideWelcome} size={[264, 256]}>
      <GuideTitle>{I18n.t('guide.chooseLanguage')}</GuideTitle>
      <View role="radiogroup" aria-label={I18n.t('guide.chooseLanguage')} style={styles.languages}>
        {LANGUAGES.map(({ code, name }) => {
          // Compares two answers, not two codes. With English active, 'en' gives true === true and
          // 'zh' gives false === true. This works for one English and one other entry; two others
          // would be marked together.
          const isChosen = isEnglish(code) === isEnglish();
          return (
            <Touchable
              key={code}
              role="radio"
              aria-checked={isChosen}
              onPress={() => changeLanguage(code)}
              style={[styles.language, !isChosen && styles.other]}
            >
              <Text style={styles.name}>{name}</Text>
              {isChosen && (
                <View style={styles.badge}>
                  <IconSet.ITick type="min" color={palette.brand} />
                </View>
              )}
            </Touchable>
          );
        })}
      </View>
    </IllustratedText>
  </GuidePage>
);

/**
 * The badge is positioned absolutely, so the name stays centred whether or not the pill is chosen.
 */
const styles = StyleSheet.create({
  languages: { flexDirection: 'row', gap: 16, marginTop: 12 },
  language: {
    minWidth: 132,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: palette.onDark,
    borderRadius: 28,
  },
  other: { opacity: 0.5 },
  name: { ...textStyles.heading, color: palette.onDark },
  badge: {
    position: 'absolute',
    top: -6,
    right: 6,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: palette.card,
  },
});
