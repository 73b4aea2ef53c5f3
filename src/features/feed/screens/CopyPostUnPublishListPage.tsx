/*
 * Lists the deeds with a bot that still wait for a post, each as a card with a button to write
 * about it. The route's bot is used twice: to read the waiting list, and again when a button hands
 * its deed to tellAbout. Loaded stands between the reading and the cards and has its own text for
 * an empty list.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { WireWaitingDeed } from '@/lib/trade/wireFeed';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { tellAbout, useOrderFeedWaitList } from '../bot/WaitingCard';
import { deedText } from '../posts/deedText';
import { useTimeAgo } from '../posts/useTimeAgo';
import { feedIds } from '../testIds';

/**
 * The texts take the width that the button leaves, so a long description wraps instead of pushing
 * the button out of the card.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 16, gap: 12 },
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * A component of its own because useTimeAgo is a hook: it has to run once per deed, which a loop
 * inside the page couldn't do when the list's length changes.
 */
function WaitingDeed({ deed, type, onTell }: { deed: WireWaitingDeed; type: ExchangeOrderType; onTell: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const ago = useTimeAgo(deed.create_time);
  // Brings the deed into the form that deedText takes: the amount goes under investment_amount,
  // and the type comes from the page's route.
  const told = { ...deed, type, investment_amount: deed.amount };
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.title}>{deedText(told, $st)}</Text>
        <Text style={styles.text}>{ago}</Text>
      </View>
      <PButton
        type="primary"
        small
        testID={feedIds.waitingDeed(deed.action_id)}
        text={$st('copy_post_edit_text')}
        onPress={onTell}
      />
    </View>
  );
}

/** Page that lists what the user did with copies of a bot and hasn't written about yet. */
export default function CopyPostUnPublishListPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { qv_order_id = '', qv_order_type = ExchangeOrderType.gridV4 } = useRouteParams<'CopyPostUnPublishListPage'>();
  // The type goes along with the id, both for reading the list and for writing about a deed.
  const bot = { qv_order_id, qv_order_type };
  const deeds = useOrderFeedWaitList(bot);
  // The action's id is both the key of a card and part of its button's test id, so it has to be
  // unique within the list. The hint follows the last card and scrolls with it; with an empty
  // list, the empty text is passed for Loaded to show.
  return (
    <TitledPage title={$st('copy_post_unpublish_title')}>
      <Loaded of={deeds} empty={$st('copy_post_unpublish_none')}>
        {(list) => (
          <ScrollView contentContainerStyle={styles.content}>
            {list.map((deed) => (
              <WaitingDeed key={deed.action_id} deed={deed} type={qv_order_type} onTell={() => tellAbout(deed, bot)} />
            ))}
            <Text style={styles.text}>{$st('copy_post_unpublish_tips')}</Text>
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}
