import { useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ExpressModeHeader } from '@/components/header/ExpressModeHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette } from '@/components/theme';
import { ask } from '@/store/ask';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { ExpressProductListLoading } from './ExpressProductListLoading';

const openExpressCart = () => ask((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));

/**
 * A page of products in the express shop. Where an address has opened it the usual cart is the current one, and what is
 * added would land there: the page waits for the express cart. Who leaves the express shop is not brought back.
 */
export const withExpressCart = (Page: ComponentType) =>
  function ExpressPage() {
    const isExpress = useSelector(isExpressNow);
    const [isOpen, setOpen] = useState(isExpress);
    if (isExpress && !isOpen) setOpen(true);
    // Before that, the start of the app would put the usual cart in its place.
    const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
    const { state, refresh } = useAnswer({ key: isStarted && !isOpen ? 'cart' : undefined, ask: openExpressCart });
    if (isOpen) return <Page />;
    return (
      <View style={styles.page}>
        <ExpressModeHeader backBtn titleComponent="" />
        {state === 'failed' ? <NetErrorButton onPress={refresh} /> : ExpressProductListLoading(true)}
      </View>
    );
  };

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
