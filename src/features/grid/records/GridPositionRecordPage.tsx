/*
 * Shows the history of a grid as cards, from three separate requests: the bot, its position
 * records and its closing orders. For an ended bot, closingRecord makes one more record out of the
 * bot and its sales, and withClosing puts it among the others. readPositionRecord then turns
 * records into changes that GridPositionRecordItem can draw, and the closing card also gets the
 * shared profit.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useBot, useOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { drawnProfit, sharedAtEnd } from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { BotOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { closingRecord, type PositionChange, readPositionRecord, withClosing } from './positionRecords';
import { gridRecordIds } from './testIds';

/** Grids whose range and investment can be changed. */
type RecordingGrid = OrderOf<'gridV3' | 'gridV4'>;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { paddingHorizontal: 12, paddingBottom: 24, gap: 12 },
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    moved: { flex: 1, textAlign: 'right' },
    note: { marginTop: 6, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    link: { marginTop: 8, flexDirection: 'row', alignItems: 'center', gap: 2 },
    linkText: { fontSize: 12, color: theme.zorvik },
    figures: { marginTop: 12, paddingTop: 6, borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    drawn: { flex: 1, fontSize: 14, fontWeight: '500', textAlign: 'right', color: theme.increase },
  });

/**
 * The base finds the pair and its price format; baseDisplay is the name that texts show. They may
 * differ, so one can't replace the other.
 */
interface ChangeProps {
  change: PositionChange;
  base: string;
  baseDisplay: string;
  quote: string;
}

function GridPositionRecordItem({ change, base, baseDisplay, quote }: ChangeProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const $st = useStr();
  // The symbol may be missing. Prices are then formatted with the bare pair of base and quote, so
  // the card needn't wait for it.
  const symbol = useSymbol(base, quote);
  const { moved, note, figures } = change;
  // A card is built from optional parts: coins moved, a note, a link for leftover dust, and
  // figures. Several moved amounts are joined with a plus, so two coins read as one sum after the
  // name. Coins that came in are coloured as an increase; those that went out keep the colour of
  // the title. Without figures, their box is left out together with its dividing line.
  return (
    <View testID={gridRecordIds.change(change.id)} style={styles.card}>
      <Text style={styles.time}>{dates.year_second(change.time)}</Text>
      <View style={[styles.line, { marginTop: 4 }]}>
        <Text style={styles.title}>{$st(change.title)}</Text>
        {moved && (
          <Text style={[styles.title, styles.moved, moved.isIn && { color: theme.increase }]}>
            {[$st(moved.name), moved.amounts.map(([amount, coin]) => amountText(amount, coin)).join(' + ')].join(' ')}
          </Text>
        )}
      </View>
      {note && (
        <Text style={styles.note}>{$st(note.text, { amount: note.amount && amountText(note.amount, note.coin) })}</Text>
      )}
      {change.leavesDust && (
        <TouchableOpacity style={styles.link} hitSlop={8} onPress={() => navigate(MainRouterName.AssetSwap)}>
          <Text style={styles.linkText}>{$st('grid_position_convert_rest')}</Text>
          <Icon name="chevronRight" size={14} color={theme.zorvik} />
        </TouchableOpacity>
      )}
      {figures.length > 0 && (
        <View style={styles.figures}>
          {figures.map(({ name, amount, coin, isPrice }) => (
            <LeftRightTextRow
              key={name}
              leftText={$st(name, { base: baseDisplay, quote })}
              rightText={isPrice ? priceWithCoin(amount, coin, symbol ?? { base, quote }) : amountText(amount, coin)}
              leftTextStyle={styles.name}
              rightTextStyle={styles.value}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/** Link to the profit that was taken out. */
function DrawnProfit({ bot }: { bot: BotOrder | undefined }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Until the bot is known, the link is disabled and shows UNKNOWN_FIGURE, because the next page
  // is handed the whole bot and not its id.
  return (
    <TouchableOpacity
      style={[styles.card, styles.line]}
      disabled={!bot}
      onPress={() => bot && navigate(MainRouterName.GridProfitWithdraw, { exchangeOrder: bot })}
    >
      <Text style={styles.name}>{$st('profit_release_released_profit')}</Text>
      <Text style={styles.drawn}>{bot ? amountText(drawnProfit(bot), bot.quote) : UNKNOWN_FIGURE}</Text>
      <Icon name="chevronRight" size={16} color={theme.secondary} />
    </TouchableOpacity>
  );
}

/** Adds the part of a copy's gains that went to the owner of the original. */
function withShare(change: PositionChange, shared: SafeDecimal | undefined, coin: string): PositionChange {
  // Covers a missing share as well as one of zero or less, so the figure appears only when
  // something was really shared.
  if (!shared?.gt(0)) return change;
  // Builds a new change instead of adding to the given one. The list may render the same item many
  // times, and each time would otherwise add the figure again.
  return { ...change, figures: [...change.figures, { name: 'bot_shared_profit', amount: shared, coin }] };
}

/** How the coins of a grid have changed from its beginning to its end, newest first. */
export default function GridPositionRecordPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const params = useRouteParams<'GridPositionChangeRecordPage'>();
  // Parameters may be missing from the route. A missing type counts as gridV4, and a missing
  // display name falls back to the base, which has to be taken out before it in this pattern.
  const { orderId = '', orderType = ExchangeOrderType.gridV4, base = '', baseDisplay = base, quote = '' } = params;
  const bot = useBot({ orderId, orderType }).data?.gridOrder as RecordingGrid | undefined;
  const records = useOfBot(orderId, 'position', (api) => api.queryGridPositionRecordList(orderId, orderType));
  // Asked for whatever the state of the bot, but used only for the closing record.
  const sales = useOfBot(orderId, 'closing orders', (api) => api.queryBotExchangeCloseOrderList(orderId, orderType));
  const isClosed = bot?.state === ExchangeOrderStatus.canceled;
  // Stays undefined until the bot is known and has ended. It goes into the closing record and,
  // further down, onto the closing card.
  const shared = bot && isClosed ? sharedAtEnd(bot) : undefined;
  // The id and the closing time are written after the spread, so those of the bot itself win over
  // fields of the same name in the inner order. The sales may still be on their way; the record is
  // made without them at first, and again when they arrive.
  const end =
    bot && isClosed
      ? closingRecord({ ...getInnerOrder(bot), id: bot.id, closeTimestamp: bot.closeTimestamp, shared }, sales.data)
      : undefined;
  // Only the position records hold back the list; the bot and its closing orders can come later
  // and complete it. A record that readPositionRecord can't turn into a change becomes an empty
  // list and vanishes in flatMap, so three records of which one isn't readable give two cards. The
  // closing card is recognised by its title key, so that key must stay the same as in the change.
  return (
    <TitledPage title={$st('grid_position_change_record')}>
      <Loaded of={records}>
        {(known) => (
          <FlatList
            testID={gridRecordIds.changes}
            data={withClosing(known, end).flatMap((record) => readPositionRecord(record, { baseDisplay, quote }) ?? [])}
            keyExtractor={({ id }) => id}
            contentContainerStyle={styles.list}
            showsVerticalScrollIndicator={false}
            ListHeaderComponent={<DrawnProfit bot={bot} />}
            renderItem={({ item }) => (
              <GridPositionRecordItem
                change={item.title === 'grid_position_close' ? withShare(item, shared, quote) : item}
                {...{ base, baseDisplay, quote }}
              />
            )}
          />
        )}
      </Loaded>
    </TitledPage>
  );
}
