import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { deviceTime } from '@/utils/dates/clock';
import { stageOf } from './stages';

const REACHED = { preparing: 1, underWay: 2, done: 3 } as const;

/** How far an order is, in three steps. One that never came has none. */
export function OrderProgress({ order }: { order: Order }) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const stage = stageOf(order.properStatus);
  if (stage === 'over') return null;
  const reached = REACHED[stage];
  const { created, arrivalDate, pickedUpDate, shippedDate, deliveryConfirmDate } = order;
  const steps = isCC(order)
    ? ([
        ['order.deliveryStatus0', created],
        ['order.deliveryStatus6', arrivalDate],
        ['order.deliveryStatus8', pickedUpDate],
      ] as const)
    : ([
        ['order.deliveryStatus0', created],
        ['order.deliveryStatus3', shippedDate],
        ['order.deliveryStatus4', deliveryConfirmDate],
      ] as const);
  return (
    <View style={styles.steps}>
      {steps.map(([title, date], at) => {
        const isReached = at < reached;
        return (
          <View key={title} style={styles.step}>
            <View style={styles.line}>
              <View style={[styles.bar, at > 0 && styles.open, at > 0 && isReached && styles.reached]} />
              <View style={[styles.dot, isReached && styles.done]}>
                {isReached && <Image source={Images.achievedIconWhite} style={styles.tick} />}
              </View>
              <View style={[styles.bar, at < 2 && styles.open, at + 1 < reached && styles.reached]} />
            </View>
            <Text
              aria-current={at === reached - 1 ? 'step' : undefined}
              style={[styles.title, !isReached && styles.quiet]}
            >
              {I18n.t(title)}
            </Text>
            {!!date && at !== reached && (
              <Text style={styles.date}>{deviceTime(date, isEnglish(lang) ? 'YYYY/MM/DD' : 'YYYY年MM月DD日')}</Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row' },
  step: { flex: 1, alignItems: 'center', gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', height: 25, marginBottom: 4 },
  bar: { flex: 1, height: 3 },
  open: { backgroundColor: palette.disabled },
  reached: { backgroundColor: palette.active },
  dot: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: palette.disabled,
  },
  done: { width: 25, height: 25, borderRadius: 13, backgroundColor: palette.active },
  tick: { width: 16, height: 16 },
  title: { ...textStyles.label, textAlign: 'center' },
  quiet: { color: palette.quietText },
  date: textStyles.caption,
});
