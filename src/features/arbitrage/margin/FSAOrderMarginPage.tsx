/*
 * Shows a form for moving margin in or out of the contract of one arbitrage bot, with a preview of
 * the margin and liquidation price that would follow. The page takes the bot from its route
 * params, then prefers the followed copy of the same order, and passes it to the view. There the
 * mark price limits what can be taken out, and the change typed into the form drives the preview
 * rows. On submit, the transfer is started only once whenCoinsMove emits, so that step has to come
 * before moveOnce.
 */
import { StyleSheet, View } from 'react-native';
import { switchMap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { MarginForms, moveOnce, useDesk } from '@/features/bots';
import { useRozaridLeverageConfig } from '@/lib/bot-trading/arbitrage/leverageLevels';
import {
  calcLiquidatePriceAfterMargin,
  queryFSAMaxMarginWithDrawn,
} from '@/lib/bot-trading/arbitrage/runningArbitrage';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { isArbitrage, isUsdtMargined, swapOf, type UsdtArbitrage } from '../arbitrageBot';
import { whenCoinsMove } from '../life/endWork';
import { arbitrageIds } from '../testIds';
import { useMarkPrice } from './useMarkPrice';

/** Decimals of a price whose market isn't known. */
const PLACES = 2;

/**
 * A function of the theme, because the name and text colours come from it; useStyle applies it in
 * both components below.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rows: { marginTop: 4 },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    body: { paddingHorizontal: 0 },
    text: { marginHorizontal: 28, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * Form that adds margin to a bot's contracts, or takes some out. It says beforehand how far the liquidation price
 * moves.
 */
function FSAOrderMarginView({ bot }: { bot: UsdtArbitrage }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const desk = useDesk();
  // record holds the margin figures of the order, while quote is the coin in which the margin is
  // counted and shown.
  const { exchangeFSAOrder: record, quote } = bot;
  const swap = swapOf(bot);
  const symbol = useSymbol(swap.base, swap.quote);
  // The price stream exists only while the page has focus. Until a price is known, spare gets that
  // empty value instead of a computed maximum.
  const price = useMarkPrice(swap, usePageFocused());
  const levels = useRozaridLeverageConfig();
  // Takes the whole margin after the change, not the change itself. Without the leverage levels
  // nothing can be calculated, so an empty result is formatted. The bot stands in for the symbol
  // when formatting while the symbol isn't known.
  const liquidationAt = (margin: SafeDecimal): string => {
    const result = levels ? calcLiquidatePriceAfterMargin(record, margin, levels) : '';
    return priceWithCoin(result, quote, symbol ?? bot);
  };
  const row = (name: string, value: string, testID?: string) => (
    <View testID={testID}>
      <LeftRightTextRow leftText={name} rightText={value} leftTextStyle={styles.name} rightTextStyle={styles.value} />
    </View>
  );
  const amount = (value: number | SafeDecimal) => amountText(value, quote);
  return (
    <>
      <MarginForms
        bot={bot}
        coin={quote}
        places={symbol?.precision ?? PLACES}
        spare={price && queryFSAMaxMarginWithDrawn(record, price)}
        move={(transfer) => whenCoinsMove(bot, desk).pipe(switchMap(() => moveOnce(transfer, desk)))}
      >
        {(change) => {
          // The change is signed: with a margin of 100, a change of 25 previews 125 and one of -30
          // previews 70. SafeDecimal keeps the sum free of binary rounding.
          const after = new SafeDecimal(record.swapInitMargin).add(change);
          return (
            <View style={styles.rows}>
              {row($st('future_margin_current_value'), amount(record.swapInitMargin), arbitrageIds.margin)}
              {row($st('future_margin_after'), amount(after))}
              {row($st('future_margin_liq_after'), liquidationAt(after), arbitrageIds.liquidation)}
            </View>
          );
        }}
      </MarginForms>
      <Text style={styles.text}>{$st('fsa_margin_text')}</Text>
    </>
  );
}

export default function FSAOrderMarginPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { params: opened } = useRouteParams<'FSAOrderMarginPage'>();
  // Hooks run on each render, so this one needs an id even when the page was opened without a bot.
  const followed = useBot({ orderId: opened?.id ?? '', orderType: ExchangeOrderType.fsa }).data?.gridOrder;
  // The followed order replaces the opened one only if both checks accept it, as the view works
  // with USDT-margined bots alone. Until then the bot from the route params is shown, so the form
  // needn't wait for loading.
  const bot = isArbitrage(followed) && isUsdtMargined(followed) ? followed : opened;
  return (
    <FormPage bodyStyle={styles.body} header={<NavigationHeader title={$st('margin_setting_page_title')} />}>
      {bot && <FSAOrderMarginView bot={bot} />}
    </FormPage>
  );
}
