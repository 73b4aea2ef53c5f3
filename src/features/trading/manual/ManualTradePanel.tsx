/*
 * Shows the tabs for buying and selling, and below them the sign-in prompt, a loading sign or the
 * order form. The account decides which: its key leads to the provider, whose API the form needs.
 * The chosen side is state of this panel and is shared by the tabs and the form. An old order that
 * is to be repeated sets that side and fills the form through `first`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SignInPromptView } from '@/features/sign-in';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { BuyAndSellView } from '../forms/BuyAndSellView';
import { tradingIds } from '../testIds';
import { UnderlinedTab } from './UnderlinedTab';
import { useOrderToRepeat } from './useOrderToRepeat';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    panel: { gap: 12 },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 20 },
    history: { height: 40, marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4 },
    historyText: { fontSize: 13, color: theme.accentSub },
    waiting: { height: 240 },
    prompt: { paddingVertical: 24 },
  });

/**
 * Opens the same page and position as the alert about an order whose outcome is unknown.
 */
function HistoryButton() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={tradingIds.history}
      style={styles.history}
      onPress={() => navigate(MainRouterName.HistoryOrder, { position: 1 })}
    >
      <Icon name="clock" size={16} color={theme.accentSub} />
      <Text style={styles.historyText}>{$st('trade_bot_grid_history')}</Text>
    </TouchableOpacity>
  );
}

/** Forms for buying and selling, once the user has signed in. */
export function ManualTradePanel({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { isInitialized, userId, apiKey } = useAccountInfo();
  // Undefined while there is no provider for the key; the body then shows the loading sign.
  const tradeAPI = useExchangeDataProvider(apiKey)?.api;
  const { buy, sell } = ExchangeOrderSide;
  // The side is kept here, outside the keyed form, so it survives a change of the pair while the
  // fields begin anew.
  const [side, setSide] = useState<ExchangeOrderSide>(buy);
  // Runs once for each order that is taken over. Any side other than `sell` selects the tab for
  // buying.
  const repeated = useOrderToRepeat(symbol, ({ exchangeCustomOrder }) =>
    setSide(exchangeCustomOrder.side === sell ? sell : buy),
  );
  const tab = (value: ExchangeOrderSide, name: string, color: string) => (
    <UnderlinedTab
      testID={tradingIds.side(value)}
      text={`${name} ${symbol.baseDisplay}`}
      isSelected={side === value}
      color={color}
      onPress={() => setSide(value)}
    />
  );
  const body = () => {
    // The prompt waits for `isInitialized`, as a missing user means nothing before that. Both the
    // user and the key are needed: a user without a key gets the prompt too.
    if (isInitialized && !(userId && apiKey)) {
      return (
        <View style={styles.prompt}>
          <SignInPromptView params={{ lastScreen: 'swap_pro' }} />
        </View>
      );
    }
    if (!tradeAPI) {
      return (
        <View style={styles.waiting}>
          <LoadingView />
        </View>
      );
    }
    // Another pair begins with empty forms.
    const key = `${symbol.symbol} ${repeated?.visit}`;
    // `visit` is part of the key, so repeating the same order again also gives a new form: the
    // key's end goes from "undefined" to "1", then "2". The side isn't part of it, so changing
    // tabs keeps `BuyAndSellView` mounted.
    return <BuyAndSellView key={key} symbol={symbol} side={side} tradeAPI={tradeAPI} first={repeated?.order} />;
  };
  return (
    <View style={styles.panel}>
      <View style={styles.head} role="tablist">
        {tab(buy, $st('trade_buy'), theme.increase)}
        {tab(sell, $st('trade_sell'), theme.decrease)}
        {userId && <HistoryButton />}
      </View>
      {body()}
    </View>
  );
}
