/*
 * Shows a suggested infinity grid and leaves only the investment to the user. `useProposed` puts
 * the suggestion into the shape of the manual form's fields and runs it through
 * `useInfinityParams`, so both forms are calculated by the same rules. The resulting parameters
 * feed the card, the amount field, the preview and the request, which keeps what is shown and what
 * is created the same.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { percentText, priceWithCoin } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { InfinityAdvice } from '@/lib/trade/api/botAdvice';
import { Text } from '@/ui/text/Text';
import { AmountField } from '../form/AmountField';
import { ProposalCard } from '../form/ProposalCard';
import { InfinityPreview } from './InfinityPreview';
import { investError, investFacts, investShortfall } from './infinityTexts';
import { EMPTY_INFINITY, type InfinityFields, useInfinityParams } from './useInfinityParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    head: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * Only fills in the text above the card; it doesn't choose the period of the yield.
 */
const TESTED_DAYS = 30;

/** Profit of a grid with each of its steps, in percent. */
export const GetIGAIProfitPerGrid = ({ isLeverage }: Pick<SymbolRecord, 'isLeverage'>): string =>
  isLeverage ? '1' : '0.6';

interface Props extends BotCreateFormProps {
  strategy: InfinityAdvice;
  /** Investment that the user enters; nothing until they have touched the field. */
  amount: InfinityFields['amount'] | undefined;
  /**
   * The amount lives in the parent, which keeps it while the other tab is open.
   */
  onAmount: (amount: InfinityFields['amount']) => void;
  copyToManual: (low: string, profit: string) => void;
  isBusy: boolean;
  onCreate: (params: InfinityUserParams) => void;
}

/** Parameters of the suggested grid. The investment is the least one until the user enters another. */
function useProposed({ symbol, tradeAPI, strategy, amount }: Props, profit: string): InfinityUserParams {
  // The least investment is a result of the parameters, yet it is also the default amount that
  // goes into them. It therefore starts empty and is filled in by a second pass.
  const [least, setLeast] = useState('');
  // The empty form comes first so that the suggestion overrides it and the stop prices stay unset.
  // The lower price is cut to the places of the pair, as a typed one would be. `??` replaces only
  // an untouched amount: a field that the user has emptied stays empty.
  const fields = {
    ...EMPTY_INFINITY,
    profit,
    low: NumberCommonUtils.formatterDecimalToStr(strategy.low, symbol.precision),
    amount: amount ?? { moved: 'text', text: least, slider: 0 },
  } as const;
  const params = useInfinityParams(fields, symbol, tradeAPI);
  // Setting state while rendering makes React render again at once, before the user sees the empty
  // amount. If the least investment comes out as 120, the next pass has 120 as its text and the
  // comparison stops there. This settles only as long as `minInvest` doesn't depend on the amount;
  // otherwise the renders could go on until React throws.
  if (params.minInvest !== least) setLeast(params.minInvest);
  return params;
}

/** Form for an infinity grid with the settings that the trade service suggests: the user only enters the investment. */
export function IGAIItemView(props: Props) {
  const { symbol, strategy, copyToManual, isBusy, onAmount, onCreate } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { quote } = symbol;
  const profit = GetIGAIProfitPerGrid(symbol);
  // The profit is a percentage as text, '1' or '0.6'. The same value goes into the calculation,
  // onto the card and into the copy for the manual form.
  const params = useProposed(props, profit);
  return (
    <View style={styles.form}>
      <ProposalCard
        head={<Text style={styles.head}>{$st('ai_backtest', { days: TESTED_DAYS })}</Text>}
        yielded={strategy.reward}
        caption={$st('grid_infinity_yield')}
        facts={[
          { title: $st('trading_bottom_price'), value: priceWithCoin(params.low, quote, { exact: true }) },
          { title: $st('grid_profit_per_grid'), value: percentText(profit) },
        ]}
        copyText={$st('grid_ai_copy')}
        onCopy={() => copyToManual(params.low, profit)}
      />
      <AmountField
        label={`${$st('trading_total_investment')} (${quote})`}
        value={params.invest}
        precision={symbol.precision}
        error={investError(params, $st)}
        share={params.investPercent}
        facts={investFacts(params, $st)}
        shortfall={investShortfall(params)}
        onChange={onAmount}
      />
      <InfinityPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={() => onCreate(params)} />
    </View>
  );
}
