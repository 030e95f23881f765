import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExpressModeHeader } from '@/components/header/ExpressModeHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { ExpressProductListLoading } from './ExpressProductListLoading';
import { useEnsureExpressCart } from './useEnsureExpressCart';

/** Wraps a product page of the express shop, which waits for the express cart if a URL has opened it. */
export const withExpressCart = (Page: ComponentType) =>
  function ExpressPage() {
    const { isOpen, hasFailed, retry } = useEnsureExpressCart();
    if (isOpen) return <Page />;
    return (
      <View style={styles.page}>
        <ExpressModeHeader backBtn titleComponent="" />
        {hasFailed ? <NetErrorButton isPage onPress={retry} /> : ExpressProductListLoading(true)}
      </View>
    );
  };

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
