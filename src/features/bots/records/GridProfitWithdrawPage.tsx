/*
 * Lists the withdrawals of profit from one bot, below a card with their total. The bot comes from
 * the route's parameters, and `useTransferRecords` reads its transfers, limited to those of type
 * `profit`. The total is worked out from the bot itself and not from the rows, so it doesn't
 * depend on how many records have been loaded.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Text } from '@/ui/text/Text';
import { drawnProfit } from '../release/profitFigures';
import { arriving } from '../release/releaseProfits';
import { botIds } from '../testIds';
import { useTransferRecords } from './useTransferRecords';

/**
 * `alone` rounds all corners of the card with the total. The rows touch each other and look like
 * one card, so only the outer corners of the first and last are rounded.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: {
      minHeight: 60,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      backgroundColor: theme.card,
    },
    alone: { marginVertical: 12, borderRadius: 16 },
    first: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
    last: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    amount: {
      flexShrink: 1,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '500',
      textAlign: 'right',
      color: theme.increase,
    },
  });

const keyOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/**
 * Separate from the page because its hooks need a bot: the page mounts it only once there is one.
 */
function WithdrawalList({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const records = useTransferRecords({ orderId: bot.id, orderType: bot.orderType }, TransferType.profit);
  // Undefined while the list is empty, when no row is there to compare with it. The comparison
  // below is by identity, so it works only with an item of this same list. A single record is both
  // first and last and gets all four corners; when more records are appended, the rounding moves
  // down to the new last row.
  const last = records.list.at(-1);
  // Amounts in the rows pass through `arriving` together with the bot, so they can differ from the
  // raw `amount` of the record. They are formatted without a unit, and the record's own coin is
  // put behind them; a record without a coin shows just the number.
  return (
    <CommonRefreshList
      {...records}
      keyExtractor={keyOf}
      ItemSeparatorComponent={null}
      ListHeaderComponent={
        <View style={[styles.line, styles.alone]}>
          <Text style={styles.text}>{$st('profit_release_released_profit')}</Text>
          <Text testID={botIds.withdrawn} style={styles.amount}>
            {amountText(drawnProfit(bot), bot.quote)}
          </Text>
        </View>
      }
      renderItem={({ item, index }) => (
        <View
          testID={botIds.transfer(item.transfer_id)}
          style={[styles.line, index === 0 && styles.first, item === last && styles.last]}
        >
          <Text style={styles.text}>{dates.year_second(Number(item.create_time))}</Text>
          <Text
            style={styles.amount}
          >{`${amountText(arriving(item.amount, bot), item.coin, { unit: false })} ${item.coin ?? ''}`}</Text>
        </View>
      )}
    />
  );
}

/** The profit that was taken out of a bot, one withdrawal after the other. */
export default function GridProfitWithdrawPage() {
  const $st = useStr();
  // Without a bot in the parameters, the page shows its title and nothing below.
  const { exchangeOrder: bot } = useRouteParams<'GridProfitWithdraw'>();
  return <TitledPage title={$st('profit_withdrawals')}>{bot && <WithdrawalList bot={bot} />}</TitledPage>;
}
