/*
 * Decides which form to show for a pair. While no mode is known it offers two cards, and pressing
 * one stores its mode and renders again. The standard mode opens for any pair, while the tracking
 * mode first checks the quote coin and the pair against the configuration and otherwise shows a
 * page with the reason.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useGlobalConfig, useTradeConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, BotUnAvailablePage, TradingSubCard } from '@/features/bots';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { MartingaleStandard } from './MartingaleStandard';
import { MartingaleTracking } from './MartingaleTracking';

const { normal, smart_trade } = MartingaleSubType;

/** Quote coins whose pairs can be traded in the tracking mode, where the configuration names none. */
const USUAL_QUOTES: readonly string[] = ['BUSD', 'USDT'];

/**
 * Joins names for a sentence: A, B and C give "A, B and C". A single name stands alone, and an
 * empty list gives an empty text.
 */
const nameList = (names: readonly string[]): string =>
  names.length > 1 ? `${names.slice(0, -1).join(', ')} and ${names.at(-1)}` : names.join();

/** Sets up a martingale, in the mode that the page names or that is chosen here. */
export default function MartingaleTrading(props: BotCreateFormProps) {
  const $st = useStr();
  // A page whose name ends in an underscore and a mode opens that mode directly. With no match the
  // state is undefined and the cards appear.
  const [subType, setSubType] = useState(() => [normal, smart_trade].find((type) => props.page.endsWith(`_${type}`)));
  const quotes = useGlobalConfig((config) => config.trade?.bots?.martingale?.aviQuotes);
  const { martingale_symbol_supported: pairs = [] } = useTradeConfig();
  const { quote, symbol: pair } = props.symbol;
  // The returns come after all the hooks, because React needs the same hooks to run on each
  // render.
  if (subType === normal) return <MartingaleStandard {...props} />;
  if (subType === smart_trade) {
    // Either match is enough, so a pair that is listed itself is accepted with a quote coin that
    // isn't.
    if ((quotes ?? USUAL_QUOTES).includes(quote) || pairs.includes(pair)) return <MartingaleTracking {...props} />;
    const reason = quotes
      ? $st('martingale_smart_trade_symbol_not_supported_common', { quotes: nameList(quotes) })
      : $st('martingale_smart_trade_symbol_not_supported');
    return <BotUnAvailablePage desc={reason} />;
  }
  return (
    <View>
      <TradingSubCard
        key_type={normal}
        icon="steps"
        title={$st('martingale_standard_mode')}
        desc={$st('martingale_standard_mode_desc')}
        onPress={setSubType}
      />
      <TradingSubCard
        key_type={smart_trade}
        icon="trendDown"
        title={$st('martingale_tracking_mode')}
        desc={$st('martingale_tracking_mode_desc')}
        onPress={setSubType}
      />
    </View>
  );
}
