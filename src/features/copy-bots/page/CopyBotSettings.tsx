/*
 * Lists the settings of a bot as rows of title and value, with notes below them. Rows depend on
 * which parameters the bot has, so one list serves grids, recurring buys and other kinds. The
 * notes tell who gets the profit of a copy or, for a kind that can't be copied, that it is just
 * shown. A last row opens a form with custom parameters if the app can make such a bot and its
 * parameters aren't hidden.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { existingBotsOf, ParameterRow } from '@/features/bots';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText, fromTo, percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { canBeCopied } from '@/lib/trade/api/copyTerms';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Text } from '@/ui/text/Text';
import { nameOf } from '../headline';
import { stopPrices } from '../stopPrices';
import { copyIds } from '../testIds';
import { Section } from './Section';
import { useCustomCopyParams } from './useCustomCopyParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ note: { marginTop: 8, fontSize: 13, lineHeight: 19, color: theme.accentSub } });

/**
 * Section with a bot's settings, its coin's current price, and the share of a copy's profit that goes to the bot's
 * owner.
 */
export function CopyBotSettings({ bot }: { bot: CopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A bot can come without params. The empty names let the hooks below run on each render
  // regardless, as React requires.
  const { base = '', quote = '', top, bottom, row, interval, enable_staking } = bot.params ?? {};
  const symbol = useSymbol(base, quote);
  const latest = useTicker(base, quote)?.latest;
  const openForm = useCustomCopyParams(bot);
  const price = (value: typeof top) => priceText(value, { exact: true });
  const isCopyable = canBeCopied(bot.qv_order_type);
  // Separate from isCopyable: a kind that can't be copied may still be one that the app can make,
  // and the note then adds that a similar bot can be made.
  const canBeMade = existingBotsOf(bot.qv_order_type) !== undefined;
  // A row that doesn't apply is false and is skipped when rendering. The title doubles as the
  // React key, so no two rows may share one. An average price of 0 is turned into undefined, so it
  // isn't shown as a real price. The number of grids is one less than row, as grids lie between
  // the price lines: 21 lines enclose 20 grids.
  const rows: (readonly [title: string, value: string] | false)[] = [
    [$st('copy_pair'), `${base}/${quote}`],
    [$st('copy_price_now'), priceWithCoin(latest, quote, symbol)],
    bot.qv_order_type === ExchangeOrderType.enhanced_aip && [
      $st('bot_feed_enhance_aip_avg_price'),
      priceWithCoin(SafeDecimal.known(bot.overView?.average_price)?.toNumber() || undefined, quote, symbol),
    ],
    top !== undefined && [$st('copy_price_range'), `${fromTo(price(bottom), price(top))} ${quote}`],
    row !== undefined && [$st('copy_grids'), String(row - 1)],
    ...stopPrices(bot, $st).map(({ title, value }) => [title, value] as const),
    interval !== undefined && [$st('copy_interval'), transferToAipDuration(interval, $st)],
    enable_staking === true && [$st('buy_and_staking'), $st('switch_on')],
    isCopyable && [$st('copy_least'), amountText(bot.invest_min, bot.investment_token)],
  ];
  const ratio = SafeDecimal.known(bot.shared_ration);
  // An unknown share gives false here, not true. The note then names the maker with an unknown
  // percent, rather than promising the user the whole profit. For a grid_v4 bot, the note on early
  // sharing appears in that case as well.
  const isAllOwn = ratio?.lte(0) === true;
  // The share is a fraction and the text wants a percent, so '0.1' is multiplied to 10.
  const shareNote = isAllOwn
    ? $st('copy_share_none')
    : $st('copy_share_note', { percent: percentText(ratio?.mul(100)), name: nameOf(bot, $st) });
  return (
    <Section title={$st('copy_settings')} testID={copyIds.settings}>
      <View>{rows.map((line) => line && <ParameterRow key={line[0]} title={line[0]} value={line[1]} />)}</View>
      {bot.parameter_hidden && <Text style={styles.note}>{$st('copy_settings_hidden')}</Text>}
      <Text style={styles.note}>
        {isCopyable
          ? shareNote
          : [$st('copy_only_shown'), canBeMade && $st('copy_make_similar')].filter(Boolean).join(' ')}
      </Text>
      {!isAllOwn && bot.qv_order_type === ExchangeOrderType.gridV4 && (
        <Text style={styles.note}>{$st('copy_share_early')}</Text>
      )}
      {!bot.parameter_hidden && canBeMade && (
        <ParameterRow title={$st('custom_params')} value="" testID={copyIds.custom} onPress={openForm} />
      )}
    </Section>
  );
}
