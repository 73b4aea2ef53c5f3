/*
 * Lists the bots that fit the `type` in the route's parameters and reports the chosen one through
 * the callback in the same parameters. Grids come as three choices with an optional bar of
 * forecasts; another type is looked up among the remaining bots. A tip about the tutorial is
 * governed by a flag in local storage, which is read on opening and written when the tutorial is
 * opened or the page goes away.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TradingSubCard } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import type { IconName } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: {
      alignSelf: 'flex-end',
      marginBottom: 8,
      paddingHorizontal: 15,
      paddingVertical: 10,
      borderRadius: 5,
      backgroundColor: theme.primary,
    },
    tipText: { fontSize: 14, fontWeight: '700', color: '#FFFFFF' },
    bar: { height: 5, marginTop: 24, flexDirection: 'row', borderRadius: 3, overflow: 'hidden' },
    shares: { marginTop: 5, flexDirection: 'row', justifyContent: 'space-between' },
    share: { fontSize: 11, fontWeight: '700' },
  });

type Prediction = 'bullish' | 'bearish';

/**
 * `name` identifies the card and `strategy` is what the caller receives. They differ for grids,
 * where two cards share one strategy.
 */
interface Choice {
  name: string;
  strategy: string;
  prediction?: Prediction;
  icon: IconName;
  title: MessageKey;
  text: MessageKey;
}

const { gridClassic, gridV3 } = ExchangeOrderType;

/**
 * The long and short cards both stand for `gridV3` and have the same description. Only
 * `prediction` tells the caller which one was pressed, and only `name` gives them distinct keys.
 */
const GRIDS: readonly Choice[] = [
  {
    name: 'classic',
    strategy: gridClassic,
    icon: 'grid',
    title: 'bot_house_card_grid_classic_details',
    text: 'bot_house_card_grid_classic_details_desc',
  },
  {
    name: 'long',
    strategy: gridV3,
    prediction: 'bullish',
    icon: 'trendUp',
    title: 'create_grid_pro_long_bot',
    text: 'bot_house_card_grid_pro_details_desc',
  },
  {
    name: 'short',
    strategy: gridV3,
    prediction: 'bearish',
    icon: 'trendDown',
    title: 'create_grid_pro_short_bot',
    text: 'bot_house_card_grid_pro_details_desc',
  },
];

/**
 * `as const` keeps the literal types of the strings, without which icons and message keys wouldn't
 * fit `Choice`. Here the strategy doubles as the name.
 */
const OTHERS: readonly Choice[] = (
  [
    ['ig', 'infinity', 'bot_house_card_ig_details', 'bot_house_card_ig_details_desc'],
    [
      'trailing_stop',
      'arrowUpRight',
      'bot_house_card_trailing_stop_details',
      'bot_house_card_trailing_stop_details_desc',
    ],
    ['twap', 'clock', 'bot_house_card_twap_details', 'bot_house_card_twap_details_desc'],
    ['aip', 'recurring', 'bot_house_card_aip_details', 'bot_house_card_aip_details_desc'],
  ] as const
).map(([strategy, icon, title, text]) => ({ name: strategy, strategy, icon, title, text }));

/** Bar with the shares of bearish and bullish forecasts for a pair. */
function TrendRatioBar({ bearish }: { bearish: number }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The bullish share is whatever is left of 100, so 37.5 bearish gives 62.5 bullish and the two
  // parts fill the bar.
  const shares = [
    { percent: bearish, color: theme.decrease, name: $st('bearish') },
    { percent: new SafeDecimal(100).sub(bearish).toNumber(), color: theme.increase, name: $st('bullish') },
  ];
  return (
    <View>
      <View style={styles.bar}>
        {shares.map(({ percent, color, name }) => (
          <View key={name} style={{ width: `${percent}%`, backgroundColor: color }} />
        ))}
      </View>
      <View style={styles.shares}>
        {shares.map(({ percent, color, name }) => (
          <Text key={name} style={[styles.share, { color }]}>
            {percent}% {name}
          </Text>
        ))}
      </View>
    </View>
  );
}

const TIP = LocalStorageKey.BOT_STRATEGY_TUTORIAL_TIPS;
/**
 * Only whether something is stored matters to the reader below, not the word itself.
 */
const keepTipAway = () => void LocalStorageManager.set(TIP, 'shown');

/** Whether a tip points to the tutorial: only on the first visit, until the user opens it. */
function useTip(): [isShown: boolean, hide: () => void] {
  // Starts hidden, so that the tip doesn't flash up for returning users before storage has
  // answered.
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const reading = LocalStorageManager.get(TIP).subscribe((stored) => setShown(!stored));
    // Leaving the page uses the tip up even if the tutorial was never opened. Ending the
    // subscription first keeps a late answer from reaching an unmounted page.
    return () => {
      reading.unsubscribe();
      keepTipAway();
    };
  }, []);
  // Stores the flag at once instead of waiting for the page to unmount.
  const hide = () => {
    setShown(false);
    keepTipAway();
  };
  return [isShown, hide];
}

/** Lets the user choose a bot for a pair, and hands the choice back to the page that has opened this one. */
export default function BotStrategyDetail() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const { type, title = '', pair = '', gridBearishRate, onStrategySelected } = useRouteParams<'BotStrategyDetail'>();
  const [hasTip, hideTip] = useTip();
  // For types other than `grid` this leaves one card at most, and none if the type isn't in the
  // list.
  const choices = type === 'grid' ? GRIDS : OTHERS.filter(({ strategy }) => strategy === type);
  const read = () => {
    hideTip();
    navigate(MainRouterName.webview, { url: webPage('/activity/tutorials/index.html') });
  };
  const choose = ({ strategy, prediction }: Choice) => {
    // Only the first choice counts, also while the page is still leaving.
    if (!navigation.isFocused()) return;
    // Bots without a forecast pass undefined as the second argument, not an object with an empty
    // field. The callback runs before the page goes back, so the caller has the choice by then.
    onStrategySelected?.(strategy, prediction && { prediction });
    navigation.goBack();
  };
  return (
    <FormPage
      header={
        <NavigationHeader
          title={`${title} (${pair})`}
          rightComponent={
            <NavigationRight icon="question" accessibilityLabel={$st('bot_strategy_tutorial')} onPress={read} />
          }
        />
      }
    >
      {hasTip && (
        <View style={styles.tip}>
          <Text style={styles.tipText}>{$st('bot_strategy_tutorial_tips')}</Text>
        </View>
      )}
      {choices.map((choice) => (
        <TradingSubCard
          key={choice.name}
          key_type={choice.name}
          icon={choice.icon}
          title={$st(choice.title)}
          desc={$st(choice.text)}
          onPress={() => choose(choice)}
        />
      ))}
      {type === 'grid' && gridBearishRate !== undefined && <TrendRatioBar bearish={gridBearishRate} />}
    </FormPage>
  );
}
