/*
 * Shows the parameters of a grid, taken from the shared context. `Settings` lists the figures that
 * stay fixed here, while `StopPrices` shows the trigger, take-profit and stop-loss prices and
 * opens a sheet to change the last two. A changed price comes back through a callback and is kept
 * as local state on top of the bot's own figures until a new bot object arrives.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { BotSettingRow, useBotActions, useDesk, useFromCopyTrade } from '@/features/bots';
import { profitPerGridDesc, shownProfitPerGrid } from '@/lib/bot-trading/grid/profitPerGrid';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { amountText, fromTo, percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { toastBottom } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { isFromTrialFund, type PairGrid, profitCoinOf } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { ModifyPriceView } from './ModifyPriceView';
import type { StopKind } from './stopPrices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { paddingVertical: 12, gap: 12 },
    card: { marginHorizontal: 12, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 12, borderRadius: 16 },
    ground: { backgroundColor: theme.card },
    name: { color: theme.accentSub },
    stop: { marginTop: 12, paddingHorizontal: 28 },
  });

function useTexts() {
  const $st = useStr();
  const { bot, symbolInfo } = useOrderDetailEnv();
  // Until the symbol record is there, the bot itself stands in for it when prices are formatted.
  const market = symbolInfo ?? bot;
  return {
    $st,
    plainPrice: (price: number) => priceText(price, market),
    price: (price: number) => priceWithCoin(price, bot.quote, market),
  };
}

/** Settings with which the grid was started. */
function Settings() {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const { api } = useDesk();
  const { $st, plainPrice, price } = useTexts();
  const { bot, grid, symbolInfo } = useOrderDetailEnv();
  const { fee } = useFeeRate(bot, api);
  const { high, low, number, rate, gridType = GRID_TYPE.arithmetic } = grid;
  // A grid without a top price or a number of grids is described by its lowest price and its rate
  // instead. The rate is a fraction, so 0.01 is shown as 1 percent.
  const rangeRows = () => {
    if (!high || !number) {
      return [
        [$st('grid_param_low'), price(low)],
        [$st('grid_param_rate'), percentText(new SafeDecimal(rate).mul(100))],
      ];
    }
    // The calculation takes `number` as it is, while the row below shows one less: a `number` of
    // 11 reads as 10 grids.
    const shape = { top: high, bottom: low, count: number, gridType };
    // The profit needs both the fee and the symbol's precision. Until both are there, the row
    // shows the sign for an unknown figure.
    const profits = fee && symbolInfo ? shownProfitPerGrid(shape, fee, symbolInfo.precision) : undefined;
    return [
      [$st('grid_param_range'), fromTo(plainPrice(low), price(high))],
      [$st('grid_param_grids'), String(number - 1)],
      [
        $st('grid_param_spacing'),
        $st(gridType === GRID_TYPE.arithmetic ? 'grid_param_arithmetic' : 'grid_param_geometric'),
      ],
      [$st('grid_param_profit_per_grid'), profitPerGridDesc(profits) || UNKNOWN_FIGURE],
    ];
  };
  const rows = [
    ...rangeRows(),
    [$st('grid_param_investment'), amountText(grid.totalCost ?? grid.totalInvest, profitCoinOf(bot))],
    [$st('grid_param_created'), dates.year_minute(bot.timestamp)],
  ] as const;
  // The titles serve as keys, so no two rows may have the same title.
  return (
    <View style={[styles.card, styles.ground]}>
      {rows.map(([title, value]) => (
        <LeftRightTextRow key={title} leftText={title} rightText={value} leftTextStyle={styles.name} />
      ))}
    </View>
  );
}

interface PriceRowProps {
  title: string;
  price: number | undefined;
  /** Opens the form that changes the price. Absent where the price can't be changed. */
  onPress?: () => void;
  testID?: string;
}

function PriceRow({ price, ...row }: PriceRowProps) {
  const texts = useTexts();
  return <BotSettingRow {...row} value={price ? texts.price(price) : undefined} />;
}

type Prices = Partial<Record<StopKind, number | undefined>>;

/** The prices at which the grid begins and ends by itself. */
function StopPrices() {
  const desk = useDesk();
  const { $st } = desk;
  const { bot, grid } = useOrderDetailEnv();
  const fromCopyTrade = useFromCopyTrade();
  // A price that the user has changed here shows until the bot is read again.
  const [known, setKnown] = useState<{ bot: PairGrid; changed: Prices }>({ bot, changed: {} });
  // Setting state during rendering makes React render again at once, before the old changes reach
  // the screen. The comparison is by object identity, and it ends the loop because the next pass
  // finds the same bot.
  if (known.bot !== bot) setKnown({ bot, changed: {} });
  // The order matters: changes come last and win. A removed price is stored as a key with the
  // value undefined, so it hides the old one: a stop-loss of 80000 with a change to undefined
  // shows as not set. A price of 0 also counts as not set.
  const prices = { 'stop-profit': grid.trailing || undefined, 'stop-loss': grid.stop || undefined, ...known.changed };
  // The first reason that applies is told in a toast and ends the attempt, so the sheet opens only
  // when none of the three holds.
  const edit = (kind: StopKind) => {
    if (fromCopyTrade) {
      toastBottom($st('grid_param_user_not_allow_modify'));
      return;
    }
    if (isFromTrialFund(bot)) {
      toastBottom($st('trial_fund_nonsupport_modify_paramter'));
      return;
    }
    if (bot.orderType === ExchangeOrderType.grid) {
      toastBottom($st('grid_parameter_toast_modify'));
      return;
    }
    // Builds on the latest state, so that a change of one price keeps an earlier change of the
    // other.
    const onChanged = (price: number | undefined) =>
      setKnown((now) => ({ ...now, changed: { ...now.changed, [kind]: price } }));
    desk.sheet.present(
      StackBottomSheetType.custom,
      <ModifyPriceView {...{ kind, bot, desk, onChanged }} price={prices[kind]} />,
      ['60%'],
    );
  };
  // The row can be pressed only while the bot is in the submitted state. In other states it just
  // shows the price.
  const row = (kind: StopKind, title: string) => (
    <PriceRow
      testID={gridDetailIds.stopPrice(kind)}
      title={title}
      price={prices[kind]}
      onPress={bot.state === ExchangeOrderStatus.submitted ? () => edit(kind) : undefined}
    />
  );
  return (
    <>
      {!!grid.condition && <PriceRow title={$st('grid_param_trigger_price')} price={grid.condition} />}
      {row('stop-profit', $st('grid_param_take_profit'))}
      {row('stop-loss', $st('grid_param_stop_loss'))}
    </>
  );
}

/** Tab with the grid's parameters. The user can change two prices here, and stop the grid. */
export function GridProParamPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot } = useOrderDetailEnv();
  // The button appears only when the bot's actions include a stop.
  const { stop } = useBotActions(bot);
  return (
    <ScrollView testID={gridDetailIds.parameters} contentContainerStyle={styles.page}>
      <Settings />
      <StopPrices />
      {stop && (
        <View style={styles.stop}>
          <PButton type="cancelV2" block testID={gridDetailIds.stop} text={$st('grid_pro_stop')} onPress={stop} />
        </View>
      )}
    </ScrollView>
  );
}
