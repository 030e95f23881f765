/*
 * Draws the member's shortcuts as a row of buttons of equal width with lines between them. The
 * profile in the store decides which shortcuts are offered and in which colour. The banner's
 * position is calculated from the same filtered list, so it stays right when a shortcut comes or
 * goes.
 */
import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Profile } from '@/services/account/records';
import type { RootState } from '@/store/reducers';
import { checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import { TestIds, testID } from '@/utils/testIds';

/**
 * Also true while there is no profile, so the link to add a card is offered then as well.
 */
const hasNoCard = (profile?: Profile) => !profile?.loyaltyInformation?.cardNumber;

/** Links to the member's own pages. Add new ones here. */
const shortcuts = [
  {
    label: 'myAccount.myAccount',
    icon: Images.myProfile,
    event: 'my account',
    route: 'MyProfile',
    id: TestIds.btnMyProfile,
  },
  {
    label: 'myAccount.addressBook',
    icon: Images.addressBook,
    event: 'address book',
    route: 'AddressBook',
    id: TestIds.btnMyAddress,
  },
  {
    label: 'myAccount.myCard',
    icon: Images.myCard,
    event: 'my saved card',
    route: 'CreditCard',
    id: TestIds.btnMyCard,
  },
  {
    label: 'myAccount.pointBalance',
    icon: Images.pointBalance,
    event: 'point balance',
    route: 'PointsDetails',
    id: TestIds.btnPointDetails,
  },
  {
    label: 'upgradeCF.linkCard',
    icon: Images.linkCard,
    event: 'link card',
    route: 'UpgradeCashleaf',
    id: TestIds.btnLinkCard,
    isOffered: hasNoCard,
  },
] as const;

/**
 * Shortcuts without an `isOffered` condition are shown to everyone. The `in` check is needed
 * because the property is missing from the type of the other entries.
 */
const shortcutsFor = (profile?: Profile) =>
  shortcuts.filter((shortcut) => !('isOffered' in shortcut) || shortcut.isOffered(profile));

/** Horizontal centre of the address book's button, for the banner that points at it. */
export function addressBookButtonX(profile?: Profile): `${number}%` {
  // The address book is second, at index 1. With a card number there are four shortcuts, which
  // gives 1.5 / 4 = 37.5%. Without one there are five, which gives 30%. The route must stay in the
  // list, since a missing one has index -1 and the result would be negative.
  const routes = shortcutsFor(profile).map(({ route }) => route);
  return `${((routes.indexOf('AddressBook') + 0.5) / routes.length) * 100}%`;
}

export function AccountCard() {
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const { singlePush } = useAppNavigation();
  // Applies to both the icons and the labels.
  const color = checkIsVipAccount(profile) ? palette.text : palette.brand;
  return (
    <ShadowCard elevation={6} opacity={0.12} style={styles.card}>
      {shortcutsFor(profile).map(({ label, icon, event, route, id }, index) => (
        <Fragment key={route}>
          {index > 0 && <View style={styles.line} />}
          <Touchable
            {...testID(id)}
            onPress={() => {
              // The event is a fixed English name and not the translated label, so it is the same
              // in both languages.
              FAEventLogger.sendFAEventLog('myaccount_icon', { eventLabel: event });
              singlePush(route);
            }}
            style={styles.button}
          >
            <Image source={icon} color={color} style={styles.icon} />
            <Text maxFontSizeMultiplier={1.1} style={[styles.label, { color }]}>
              {I18n.t(label)}
            </Text>
          </Touchable>
        </Fragment>
      ))}
    </ShadowCard>
  );
}

/**
 * `flex: 1` gives the buttons equal widths, which `addressBookButtonX` relies on. They align at
 * the top, so the icons stay level when one label wraps to a second line, while the dividers stay
 * centred.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  button: { flex: 1, alignSelf: 'flex-start', alignItems: 'center', gap: 6, paddingVertical: 10, paddingHorizontal: 4 },
  icon: { width: 28, height: 28 },
  label: { ...textStyles.tab, textAlign: 'center' },
  line: { width: 1, height: 40, backgroundColor: palette.line },
});
