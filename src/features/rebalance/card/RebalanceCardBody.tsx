/*
 * Draws the body of a rebalance bot's card from the bot's record and its figures. The layout
 * sections decide whether the coins, the chart and the row with rule and rebalance count appear. A
 * bot that still waits for trigger prices gets a tip at the top and no chart. Pressing the tip
 * opens a sheet with all the prices when there are several.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import {
  type BotBodyProps,
  BotHistoryChart,
  InvestedAndProfit,
  isWaiting,
  OrderCardItem,
  useBotFigures,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { ruleNameOf } from '@/lib/bot-trading/rebalance/ruleItems';
import { investmentOf } from '@/lib/trade/profit/orderProfit';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { CardTip } from '@/ui/rows/CardTip';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { shareText } from '../coins/portfolioChanges';
import { coinsOf, type Rebalance } from '../rebalanceBot';
import { rebalanceIds } from '../testIds';
import { SROrderTriggerView } from './SROrderTriggerView';
import { triggerCoinsOf, waitingText } from './triggers';

/** Most coins that a card names: they fill two lines. */
const MOST_COINS = 8;

/**
 * Coins wrap onto further lines, while the lower row holds the rule on the left and the count on
 * the right.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    coins: { marginTop: 12, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    coin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    coinText: { fontSize: 12, lineHeight: 17, color: theme.accent },
    share: { color: theme.accentSub },
    row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    // The rule is as wide as its text: the number beside it is short.
    rule: { flexShrink: 1 },
  });

/** The bot's coins, each with its target share. */
function Coins({ bot }: { bot: Rebalance }) {
  const styles = useStyle(createStyles);
  // The first eight coins are drawn and the rest become a number: ten coins show eight and then
  // "+2", while exactly eight show no number. A coin without a percent is shown with a share of 0.
  const coins = coinsOf(bot);
  return (
    <View testID={rebalanceIds.cardCoins} style={styles.coins}>
      {coins.slice(0, MOST_COINS).map(({ base, baseDisplay, isLeverage, percent }) => (
        <View key={base} style={styles.coin}>
          <IconCoinMarket target={base} size={16} isLeverage={isLeverage} />
          <Text style={styles.coinText}>
            {baseDisplay} <Text style={styles.share}>{shareText(percent ?? 0)}</Text>
          </Text>
        </View>
      ))}
      {coins.length > MOST_COINS && <Text style={styles.coinText}>{`+${coins.length - MOST_COINS}`}</Text>}
    </View>
  );
}

/** Tells which prices the bot waits for before it buys. A press lists them. */
function WaitingTip({ bot }: { bot: Rebalance }) {
  const $st = useStr();
  const sheet = useAppSheet();
  // The same coins give the tip its text and the sheet its rows, so both agree on their number.
  const coins = triggerCoinsOf(bot);
  const list = () =>
    sheet.present(StackBottomSheetType.custom, <SROrderTriggerView quote={bot.quote} triggerCoins={coins} />);
  // With a single coin the text already names its price, so the tip takes no press. From two coins
  // on the text gives just their count, and the press is the way to the prices.
  return (
    <CardTip
      testID={rebalanceIds.cardTriggers}
      text={waitingText(bot, $st)}
      onPress={coins.length > 1 ? list : undefined}
    />
  );
}

/** Body of a portfolio's card: investment, current worth, coins and rule. */
export function RebalanceCardBody({ bot, visible }: BotBodyProps<Rebalance['orderType']>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { isRunning, quote, exchangeSROrder: record } = bot;
  const sections = useGridOrderLayoutInfo(bot);
  // The flag is true only while the card is visible and the bot runs; a hidden card or an ended
  // bot passes false.
  const figures = useBotFigures(bot, visible && isRunning);
  // Switches two parts at once: the tip appears and the chart goes, even if the layout asks for a
  // chart.
  const waits = isWaiting(bot);
  // An investment of 0 is handed on as undefined, so the figures row receives no amount instead of
  // a zero. The rule and the count depend on the same layout flag as the coins, so these three
  // appear or vanish together.
  return (
    <View>
      {waits && <WaitingTip bot={bot} />}
      <InvestedAndProfit
        figures={figures}
        coin={quote}
        investment={investmentOf(bot) || undefined}
        isRunning={isRunning}
      />
      {sections.params && <Coins bot={bot} />}
      {sections.chart && !waits && (
        <BotHistoryChart
          bot={bot}
          earnCoin={quote}
          trx_24h={0}
          trx_history={record.rebalanceRecordCount}
          countTitle="grid_share_sr_rebalance_count"
          totalCost={record.totalInvest}
          figures={figures}
          visible={visible}
        />
      )}
      {sections.params && (
        <View style={styles.row}>
          <View style={styles.rule}>
            <OrderCardItem
              testID={rebalanceIds.cardRule}
              title={$st('sr_card_rule')}
              value={ruleNameOf(bot, $st)}
              isRunning={isRunning}
            />
          </View>
          <OrderCardItem
            title={$st('grid_share_sr_rebalance_count')}
            value={String(record.rebalanceRecordCount)}
            isRunning={isRunning}
            atEnd
          />
        </View>
      )}
    </View>
  );
}
