/*
 * Suggests trading bots for a coin that has just been received. The ranked bots of other users
 * come first, and a proposed grid bot is handed to them as the replacement. The proposal is worked
 * out per coin and drawn as a card with its back-tested figures. Both ways report through the same
 * function, which picks the event by the page that the user came from.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { RankedBotsOfCoin } from '@/features/copy-bots';
import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { buyIds } from '../buy/testIds';
import { PROPOSED_DAYS, type ProposedGrid, proposeGrid } from './proposedGrid';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 20, gap: 14, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    title: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    pair: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    figures: { flexDirection: 'row', gap: 16 },
    figure: { flex: 1 },
    value: { fontSize: 20, lineHeight: 28, fontWeight: '700', color: theme.accent },
  });

/**
 * Turns a fraction into a percentage, so 0.125 is written as 12.5 percent. If the fraction isn't
 * known, percentText gets undefined instead of a product.
 */
const percentOf = (fraction: DecimalInput, sign = false): string =>
  percentText(SafeDecimal.known(fraction)?.mul(100), { sign });

function AiStrategyView({
  grid: { pair, backTest },
  receivedCoin,
  onCopy,
}: {
  grid: ProposedGrid;
  receivedCoin: string;
  onCopy: (symbol: string) => void;
}) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const yearly = percentOf(backTest.annualized, true);
  // The colour is taken from the written text with its sign, so it is based on the same figure
  // that the user sees.
  const color = useGainColor()(yearly);
  const symbol = `${pair.base}/${pair.quote}`;
  // Opens the form for a new grid bot with the proposed pair. Its period is the same PROPOSED_DAYS
  // that the card names, so both must go on using the one constant.
  const copy = () => {
    navigate(MainRouterName.CreateBotDetails, {
      botType: ExchangeOrderType.gridV4,
      pair,
      botParams: { gridV3: { defaultAiPeriod: PROPOSED_DAYS } },
    });
    onCopy(symbol);
  };
  // The proposed pair can have another base than the received coin. The heading names the coin
  // just when they are the same, and is a general one otherwise.
  return (
    <View style={styles.card}>
      <Text role="heading" style={styles.title}>
        {pair.base === receivedCoin
          ? $st('fund_buy_easily_boost_your_earnings_using_ai_bots', { coin: parseBaseDisplay(pair.base) })
          : $st('fund_buy_bot_title')}
      </Text>
      <Text style={styles.text}>{$st('fund_buy_bot_text')}</Text>
      <View style={styles.pair}>
        <IconCoinMarket target={pair.base} size={20} />
        <Text style={styles.text}>
          {$st('fund_buy_grid_ai_strategy_period', {
            pair: `${parseBaseDisplay(pair.base)}/${pair.quote}`,
            days: PROPOSED_DAYS,
          })}
        </Text>
      </View>
      <View style={styles.figures}>
        <View style={styles.figure}>
          <Text style={[styles.value, { color }]}>{yearly}</Text>
          <Text style={styles.text}>{$st('fund_buy_apr', { days: PROPOSED_DAYS })}</Text>
        </View>
        <View style={styles.figure}>
          <Text style={styles.value}>{percentOf(backTest.volatility)}</Text>
          <Text style={styles.text}>{$st('fund_buy_volatitlity')}</Text>
        </View>
      </View>
      <Text style={styles.text}>{$st('fund_buy_past')}</Text>
      <PButton block type="primary" testID={buyIds.copyBot} text={$st('fund_buy_copy')} onPress={copy} />
    </View>
  );
}

/**
 * The keys are also the allowed values of fromPage, so a new page needs an entry here. Sales and
 * conversions share one event.
 */
const COPIES = {
  buy: AppReportEventName.buycrypto_app_success_copy,
  sell: AppReportEventName.convert_app_success_copy,
  convert: AppReportEventName.convert_app_success_copy,
} as const;

interface Props {
  fromPage: keyof typeof COPIES;
  receivedCoin: string;
}

/**
 * Suggests a new bot if nobody's bot has earned with the coin. If a new one wouldn't have earned either, there is no
 * card.
 */
function ProposedBot({ fromPage, receivedCoin }: Props) {
  // Keeps one proposal for as long as the coin stays the same. Without the memo, each render would
  // call proposeGrid again.
  const proposal = useMemo(() => proposeGrid(receivedCoin), [receivedCoin]);
  // Until there is a grid, nothing is drawn. The coin is passed along with the proposal, so the
  // reading is tied to the coin it was made for.
  const grid = useLatest(proposal, receivedCoin);
  return grid ? <AiStrategyView grid={grid} receivedCoin={receivedCoin} onCopy={reportCopy(fromPage)} /> : null;
}

/**
 * Takes the page first and the symbol later, so the result fits both onOpen and onCopy. The
 * components above can use this constant because they call it while rendering, after the module
 * has been evaluated.
 */
const reportCopy = (fromPage: Props['fromPage']) => (symbol: string) =>
  void ReportManager.report(COPIES[fromPage], { symbol });

/** Suggests bots for a coin that the user has just got. */
export function BotsView(props: Props) {
  // Users of V1 get no suggestions at all. For the others, the element in "instead" is just a
  // description: ProposedBot starts its work once RankedBotsOfCoin renders it.
  const { isV1 } = useUserVersion();
  if (isV1) return null;
  return (
    <RankedBotsOfCoin
      coin={props.receivedCoin}
      onOpen={reportCopy(props.fromPage)}
      instead={<ProposedBot {...props} />}
    />
  );
}
