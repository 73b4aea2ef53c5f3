/*
 * Splits one buy or sale into several limit orders between a lowest and a highest price. The typed
 * fields, the balances, the spacing and the latest price are combined by SeparateTradingProcessor
 * on each render, and its result feeds both the figures on screen and the orders. On submit,
 * missing fields are told first, then mistakes found while the orders are built. After that
 * askAboutPrice decides whether the user is asked before the orders are sent. The fields are
 * emptied only once the orders have gone out.
 */
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useTheme } from '@/core/theme/useTheme';
import { QuotaRow } from '@/features/leveraged-tokens';
import { SeparateTradingProcessor } from '@/lib/bot-trading/manual/SeparateTradingProcessor';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import { amountText } from '@/lib/common/figures';
import type { CustomParam } from '@/lib/trade/api/orderRequest';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { toast } from '@/ui/overlays/toast';
import { SingleChooseSheet } from '@/ui/sheets/SingleChooseSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { tradingIds } from '../testIds';
import { askAboutPrice } from './askAboutPrice';
import { AvailableBalanceRow, FigureRow, SubmitButton } from './FormFoot';
import { type ManualFormProps, useFunds } from './manualForm';
import { useCreateLadder } from './useCreateLadder';

const styles = StyleSheet.create({
  form: { gap: 12 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1, minWidth: 0 },
});

/**
 * The names are text keys. They are looked up for the choices in the sheet and for the tag on the
 * count field, so a new type needs a text as well.
 */
const GridTypeList = [
  { type: GRID_TYPE.arithmetic, name: 'grid_arithmetic' },
  { type: GRID_TYPE.geometric, name: 'grid_geometric' },
] as const;

/**
 * The remembered choice is found under exactly this key. With another one, users would fall back
 * to arithmetic spacing until they choose again.
 */
const TYPE_KEY = 'zorvik_trade_ui_grid_pro_grid_type';

/** How the prices are spaced. The choice is remembered. */
function useGridType(): [gridType: GRID_TYPE, choose: () => void] {
  const $st = useStr();
  const sheet = useAppSheet();
  // Arithmetic spacing applies until the stored choice has been read, and remains if nothing
  // usable is stored.
  const [gridType, setGridType] = useState<GRID_TYPE>(GRID_TYPE.arithmetic);
  useEffect(() => {
    const reading = LocalStorageManager.get(TYPE_KEY).subscribe((stored) => {
      // The stored value is matched against the list, so an absent or unknown one is ignored and
      // can't reach the calculations as a grid type.
      const known = GridTypeList.find(({ type }) => type === stored);
      if (known) setGridType(known.type);
    });
    // A read that ends after the form is gone must not set its state.
    return () => reading.unsubscribe();
  }, []);
  const onChanged = ({ type }: { type: GRID_TYPE }) => {
    // The form changes at once and doesn't wait for the choice to be stored.
    setGridType(type);
    void LocalStorageManager.set(TYPE_KEY, type);
  };
  const choose = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SingleChooseSheet
        title={$st('manual_trade_choose_grid_type_title')}
        data={GridTypeList.map(({ type, name }) => ({ type, title: $st(name) }))}
        defaultType={gridType}
        onChanged={onChanged}
        onClose={sheet.dismissAll}
      />,
      [470],
    );
  return [gridType, choose];
}

/**
 * The amount records which control moved last. Typing 0.5 stores moved 'text', text '0.5' and
 * slider 0; dragging stores moved 'slider', an empty text and the progress. So one control is the
 * source, and the other's old value can't contradict it.
 */
const EMPTY = { bottom: '', top: '', count: '', amount: NO_AMOUNT };

/** One buy or sale in several limit orders, spread between two prices. */
export function SeparateGridTradingView(props: ManualFormProps) {
  const { symbol, side, tradeAPI } = props;
  const $st = useStr();
  const theme = useTheme();
  const funds = useFunds(props);
  const [fields, setFields] = useState(EMPTY);
  // Stays undefined until a ticker has come. Both the calculation of the parameters and
  // askAboutPrice are given it in that state too.
  const latest = useTicker(symbol.base, symbol.quote)?.latest.toString();
  const [gridType, chooseGridType] = useGridType();
  const [isBusy, run] = useOneAttempt();
  const createLadder = useCreateLadder(symbol, tradeAPI);
  // Derived anew on each render and not kept in state, so a change of balance, price, spacing or
  // field shows in the figures without an effect to keep them in step.
  const params = SeparateTradingProcessor.getUserParams({ ...fields, ...funds, gridType, latest });
  // The quantity field and the slider show perAmount and investPercent, not the raw fields. That
  // is how moving one of them can redraw the other.
  const { perAmount, investPercent, volume, minInvest, emptyErrors } = params;
  const { baseDisplay, quoteDisplay, precision, amount } = symbol;
  const isBuy = side === ExchangeOrderSide.buy;
  // Merges into the newest state, not the one this render saw, so two changes in one batch both
  // survive.
  const change = (part: Partial<typeof EMPTY>) => setFields((before) => ({ ...before, ...part }));

  const place = async (orders: readonly CustomParam[]): Promise<boolean> => {
    // Where the orders weren't sent, the fields stay as they were for another try. The result is
    // passed on to askAboutPrice.
    const isSent = await createLadder(orders);
    if (isSent) setFields(EMPTY);
    return isSent;
  };
  const submit = () => {
    Keyboard.dismiss();
    // Only the first missing field is told, by its text key. When it is filled in, the next submit
    // names the next one.
    const [missing] = emptyErrors;
    if (missing) return toast($st('trade_input_param_please', { param: $st(missing) }));
    const [orders, mistake] = answerOrText(() => SeparateTradingProcessor.getCreateOrderRequest(params, $st));
    // The orders are fixed here. What is sent after the question is what the question was about,
    // even if the fields, the balance or the latest price change while it is open.
    if (orders) run(() => askAboutPrice(orders, { symbol, side, latest }, $st, () => place(orders)));
    else toast(mistake);
  };

  // The name picks the value to show and also the part of the fields to change, so the two price
  // fields can share this code without touching each other.
  const priceField = (name: 'bottom' | 'top', testID: string, label: string) => (
    <TradeField
      testID={testID}
      style={styles.price}
      label={`${label} (${quoteDisplay})`}
      value={fields[name]}
      precision={precision}
      onTextChanged={(text) => change({ [name]: text })}
    />
  );
  // The least amount depends on the lowest price, so it shows once that price is typed.
  const least = fields.bottom && minInvest && ` ${$st('trade_invest_range_min', { min: minInvest })}`;
  return (
    <View style={styles.form}>
      <View style={styles.range}>
        {priceField('bottom', tradingIds.lower, $st('grid_order_low'))}
        {priceField('top', tradingIds.upper, $st('grid_order_high'))}
      </View>
      <TradeField
        testID={tradingIds.count}
        label={`${$st('trade_grid_count')} 2-10`}
        value={fields.count}
        precision={0}
        tag={[`${$st(GridTypeList.find(({ type }) => type === gridType)?.name ?? 'grid_arithmetic')} ▾`]}
        onSelectTagIndex={() => {
          // The keyboard goes before the sheet comes up, so the two don't share the bottom of the
          // screen.
          Keyboard.dismiss();
          chooseGridType();
        }}
        onTextChanged={(count) => change({ count })}
      />
      <TradeField
        testID={tradingIds.quantity}
        label={`${$st('grid_investment_quantity_per_grid')} (${baseDisplay})${least}`}
        value={perAmount}
        precision={amount}
        onTextChanged={(text) => change({ amount: { moved: 'text', text, slider: 0 } })}
      />
      <TradeSlider
        mainColor={isBuy ? theme.increase : theme.decrease}
        bgColor={theme.secondarySub}
        progress={investPercent}
        onProgressChanged={({ nativeEvent }) =>
          change({ amount: { moved: 'slider', text: '', slider: nativeEvent.progress } })
        }
      />
      <FigureRow
        testID={tradingIds.volume}
        title={$st('trade_vol')}
        value={amountText(volume, quoteDisplay, { exact: true })}
      />
      <AvailableBalanceRow
        available={isBuy ? funds.quoteAvailable : funds.baseAvailable}
        coin={isBuy ? quoteDisplay : baseDisplay}
      />
      {symbol.isLeverage && <QuotaRow symbol={symbol} side={side} info={funds.leverageCoinInfo} />}
      <SubmitButton symbol={symbol} side={side} isBusy={isBusy} onPress={submit} />
    </View>
  );
}
