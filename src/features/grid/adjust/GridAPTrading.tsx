/*
 * Lets the owner of a running grid type a new top, bottom and count, and passes them on to be
 * verified. GridAPTrading waits until the symbol, a price and the running grid are all there,
 * reports the entry and then mounts RangeForm. The form keeps the three typed texts as its state;
 * useAdjusted turns them, with the latest price, into full grid parameters on every render. On
 * confirmation refusalOf looks for a reason to stop, which is shown as a toast; without one the
 * parameters go to verifyAdjustment.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { GridAPProcessor } from '@/lib/bot-trading/grid/GridAPProcessor';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { type RunningGrid, runningGrid } from '@/lib/bot-trading/grid/runningGrid';
import { isSet } from '@/lib/bot-trading/isSet';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Notes } from '@/ui/text/Notes';
import { GridBasicParamsComponent, type RangeTexts } from '../form/GridBasicParamsComponent';
import { useMostGrids } from '../form/useGridParams';
import type { AdjustedGrid } from './adjustOperation';
import { marketOf } from './checkAdjustment';
import { adjustIds } from './testIds';
import { verifyAdjustment } from './verifyAdjustment';

const styles = StyleSheet.create({
  fields: { marginTop: 8 },
  price: { marginTop: 14 },
});

/**
 * An unset value becomes an empty field, and the form can't be confirmed while a field is empty.
 */
const asText = (value: RunningGrid['top']): string => (isSet(value) ? new SafeDecimal(value).toString() : '');

interface FormProps extends AdjustedGrid {
  grid: RunningGrid;
  symbol: SymbolRecord;
  /**
   * Price from the ticker. It changes while the form is open, and the parameters and the
   * investment held are worked out again with it.
   */
  latest: number;
}

/** Parameters of the running grid with the prices that the user has typed. The investment is all that the bot holds. */
function useAdjusted({ bot, desk, grid, symbol, latest }: FormProps, range: RangeTexts): GridUserParams {
  const { base, quote, orderType } = bot;
  const balance = useAvailableBalance(true, base, quote, useApiKey());
  const price = new SafeDecimal(latest).toString();
  // The worth of the bot's holdings depends on the price, so this amount moves with the ticker. It
  // is cut to the symbol's precision before it goes into the form as text.
  const held = NumberCommonUtils.toFix(GridAPProcessor.calcHoldInvest(bot, price), symbol.precision);
  // This has the shape of the form for a new grid, so that the same processor can work on it.
  // Range and count come from the typed texts, while type and trend stay those of the running
  // grid. The amount is marked as typed text, which makes the held sum the investment and leaves
  // the slider at 0. As for maxGrids, a running grid of 150 under a limit of 100 gets 150, and one
  // of 80 keeps 100.
  const form = {
    ...range,
    botType: orderType,
    symbol,
    gridType: grid.gridType,
    trend: grid.trend,
    earnCoin: quote,
    earnCoinDisplay: quote,
    currentPrice: price,
    useAllCoins: false,
    amount: { moved: 'text', text: held, slider: 0 },
    baseAvailable: balance?.baseAvailable,
    quoteAvailable: balance?.quoteAvailable,
    // A moon bot, or a grid like it, can have more prices than its owner's own grids may have. It keeps them.
    maxGrids: Math.max(useMostGrids(symbol), Number(asText(grid.count))),
  } as const;
  // This is a hook, so useAdjusted has to be called on every render and in the same order.
  return GridClassicProcessor.useUserParams(form, { market: marketOf(bot), tradeAPI: desk.api });
}

/**
 * Reason why the new prices can't be used, as far as the app itself can tell; nothing when the exchange can be asked.
 */
function refusalOf(params: GridUserParams, grid: RunningGrid, $st: TextLookup): string | undefined {
  const { range, count } = GridClassicProcessor.fieldErrors(params, $st);
  // Compares as decimals, so that "1.50" counts as equal to 1.5. All three values must match: a
  // new count alone is a change worth sending.
  const isSame = (['top', 'bottom', 'count'] as const).every((name) => new SafeDecimal(params[name]).eq(grid[name]));
  // Comes before the other checks, so untouched prices get this message even if they would also
  // break a rule for the range.
  if (isSame) return $st('grid_adjust_params_trading_params_equal');
  // Without a top or a bottom the message about the missing price is given instead of whatever
  // fieldErrors says about the range.
  if (!isSet(params.top) || !isSet(params.bottom)) return $st('grid_adjust_params_trading_params_price_equal_zero');
  // An error in the range hides one in the count, because a toast shows one reason at a time. With
  // neither, the result is undefined and the form may go on.
  return range ?? count;
}

function RangeForm(props: FormProps) {
  const { bot, desk, grid, symbol, latest } = props;
  const $st = useStr();
  // The running values are read once, when the form mounts. Later changes to the grid don't
  // overwrite what the user has typed.
  const [range, setRange] = useState<RangeTexts>({
    bottom: asText(grid.bottom),
    top: asText(grid.top),
    count: asText(grid.count),
  });
  const params = useAdjusted(props, range);
  // A shortfall is shown as a note under the fields and doesn't block the confirm button.
  const shortfall = GridAPProcessor.shortfallOf(params, bot);

  // Uses the parameters of the latest render, and with them the latest price. The button is
  // already disabled while one of the three fields is empty.
  const goOn = () => {
    const refusal = refusalOf(params, grid, $st);
    if (refusal) toast(refusal);
    else verifyAdjustment(params, { bot, desk });
  };

  // An edit may bring just one of the three texts. It is merged into the previous state through
  // the updater, so that two changes in quick succession don't undo each other.
  return (
    <SheetContentWrap
      title={$st('grid_adjust_params_action')}
      keyboardShouldPersistTaps="handled"
      content={
        <View style={styles.fields}>
          <GridBasicParamsComponent
            range={range}
            params={params}
            errors={GridClassicProcessor.fieldErrors(params, $st)}
            onChange={(change) => setRange((before) => ({ ...before, ...change }))}
          />
          <LeftRightTextRow
            style={styles.price}
            leftText={$st('grid_adjust_current_price')}
            rightText={priceWithCoin(latest, bot.quote, symbol)}
          />
          {shortfall && (
            <View style={styles.price}>
              <Notes
                testID={adjustIds.shortfall}
                lines={[
                  $st('grid_adjust_params_bottom_des', {
                    amount: amountText(shortfall, bot.quote, { rounding: SafeDecimal.ROUND_CEIL }),
                  }),
                ]}
              />
            </View>
          )}
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_adjust_next')}
      confirmDisabled={Object.values(range).includes('')}
      onConfirm={goOn}
    />
  );
}

function reportEntry({ baseDisplay, quote }: AdjustedGrid['bot'], { top, bottom }: RunningGrid, price: number): void {
  const current = new SafeDecimal(price);
  // Settles just the lower side; the status below puts the upper one first. For a range of 100 to
  // 200, a price of 90 is below, 250 is above, and both 100 and 200 count as within, since the
  // comparisons are strict.
  const isInside = current.lt(bottom) ? 'below_lower_limit' : 'within_range';
  const facts = {
    base: baseDisplay,
    quote,
    current_price: price,
    status: current.gt(top) ? 'above_upper_limit' : isInside,
    enter_from: 'more',
  };
  void ReportManager.report('grid_adjust_enter', facts, [DATA_REPORT_CHANNEL.enumFirebase]);
}

/** Form for other prices of a running grid. */
export default function GridAPTrading({ bot, desk }: AdjustedGrid) {
  const { base, quote } = bot;
  const symbol = useSymbol(base, quote);
  const latest = useTickerWithExchangeInterval(base, quote, 1000)?.latest;
  const grid = runningGrid(bot);
  // A price of 0 counts as not ready, the same as a missing one. TypeScript narrows symbol, latest
  // and grid through this constant, so the code below needs no further checks.
  const isReady = !!symbol && !!latest && !!grid;
  // biome-ignore lint/correctness/useExhaustiveDependencies: people enter once
  useEffect(() => {
    // Runs when isReady turns true and not at each new price, because the price is left out of the
    // dependencies. If the data goes away and comes back, the entry is reported again.
    if (isReady) reportEntry(bot, grid, latest);
  }, [isReady]);
  // The form exists only while everything is ready. Should the data go missing, the form is
  // unmounted and the typed texts are lost with it.
  if (isReady) return <RangeForm bot={bot} desk={desk} grid={grid} symbol={symbol} latest={latest} />;
  return <MarketsPending height={300} />;
}
