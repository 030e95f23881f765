import { useEffect } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { SwipeToRemove } from '@/components/kit/SwipeToRemove';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ListLoading } from '@/components/loading/ListLoading';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { InboxMessage } from '@/services/account/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { checkHasMore } from '@/utils/paging';
import { TestIds } from '@/utils/testIds';
import { pageStyles } from '../pageStyles';
import { getInboxTime } from './inboxTime';
import { refreshInbox, useInbox } from './useInbox';

const { dispatch } = AppStore;

function Row({ message }: { message: InboxMessage }) {
  const { navigate } = useAppNavigation();
  const { id, status, title = '', contentPreview, postDate } = message;
  const openMessage = () => {
    dispatch(AccountActions.readInbox(message));
    navigate('InboxDetail', { id: String(id) });
  };
  return (
    <SwipeToRemove
      id={TestIds.btnInboxIndexTouchableOpacity1}
      name={title}
      remove={() => void dispatch(AccountActions.removeInbox(message))}
    >
      <Touchable onPress={openMessage} style={styles.row}>
        <View style={[styles.dot, status === 'unread' && styles.unread]} />
        <View style={styles.texts}>
          <View style={styles.head}>
            <Text numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <Text style={styles.date}>{getInboxTime(postDate)}</Text>
          </View>
          <Text numberOfLines={2} style={styles.preview}>
            {contentPreview}
          </Text>
        </View>
      </Touchable>
    </SwipeToRemove>
  );
}

/** The older inbox. The newer one is `NewsIndex`. */
export default function Inbox() {
  const { messages, pageInfo, isLoading } = useInbox();
  const hasMore = pageInfo !== undefined && checkHasMore(pageInfo);
  // The tab bar shows whether there are unread messages.
  useEffect(() => () => void dispatch(AccountActions.getUserUnreadCount()), []);
  const loadMore = () => {
    if (hasMore) dispatch(AccountActions.getInboxList({ page: pageInfo.pageNo }));
  };
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('inbox')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      {messages ? (
        <FlatList
          data={messages}
          style={pageStyles.page}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => <Row message={item} />}
          onEndReached={loadMore}
          onEndReachedThreshold={0.3}
          ListFooterComponent={hasMore ? <ListLoading hasMore /> : undefined}
        />
      ) : isLoading ? (
        <ListLoading hasMore />
      ) : (
        <NetErrorButton isPage onPress={refreshInbox} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 10,
    marginHorizontal: 16,
    marginVertical: 6,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  dot: { width: 8, height: 8, marginTop: 6, borderRadius: 4 },
  unread: { backgroundColor: palette.accent },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...textStyles.label, flex: 1 },
  date: textStyles.caption,
  preview: textStyles.body,
});
