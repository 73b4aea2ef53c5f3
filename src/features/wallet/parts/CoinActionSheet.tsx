/*
 * Lists the actions for one coin and, below them, the markets on which it can be traded. The
 * actions come from coinActions as data; this sheet adds what depends on the user, namely whether
 * the coin can be received or sent and whether a questionnaire must come first. Whichever row or
 * pair is pressed, the sheet closes before anything else happens.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOneCoinAllowDW } from '@/core/wallet/dwCoins';
import { useQuestionnaireGate } from '@/features/identity';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { Text } from '@/ui/text/Text';
import { type CoinActionName, coinActions } from '../coinActions';
import { type CoinName, marketsOf } from '../coinRows';
import { walletIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { paddingHorizontal: 0, paddingVertical: 15 },
    title: { marginTop: 12, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    pairs: { marginTop: 10, flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    pair: { paddingHorizontal: 14, paddingVertical: 8, borderRadius: 16, backgroundColor: theme.divider },
    pairText: { fontSize: 13, color: theme.accent },
  });

/**
 * Renders nothing for an empty list, so that the heading doesn't stand alone. That is the case for
 * USDT, and for each coin until the markets are known.
 */
function RelatedPairs({
  markets,
  onChoose,
}: {
  markets: readonly SymbolRecord[];
  onChoose: (to: SymbolRecord) => void;
}) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  if (markets.length === 0) return null;
  return (
    <>
      <Text style={styles.title}>{`${$st('related_trading_pairs')}:`}</Text>
      <View style={styles.pairs}>
        {markets.map((market) => (
          <TouchableOpacity
            key={market.symbol}
            testID={walletIds.pair(market.symbol)}
            style={styles.pair}
            onPress={() => onChoose(market)}
          >
            <Text style={styles.pairText}>{`${market.baseDisplay} / ${market.quote}`}</Text>
          </TouchableOpacity>
        ))}
      </View>
    </>
  );
}

/**
 * The owner of the sheet supplies both callbacks; this component can neither close itself nor open
 * the dollar sheet.
 */
interface Props {
  coin: CoinName;
  onClose: () => void;
  /** Opens the sheet for depositing US dollars, or for withdrawing them. */
  onMoveDollars: (withdraws: boolean) => void;
}

/** Sheet with all that the user can do with a coin. */
export function CoinActionSheet({ coin, onClose, onMoveDollars }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Undefined at first. The rows for buying, selling and converting a coin, and the related pairs,
  // appear once the markets arrive.
  const markets = useExchangeSymbolData();
  const whenAllowed = useQuestionnaireGate();
  // Each flag must be exactly true to enable its row, so an unknown answer disables it just as a
  // refusal does. Actions without an entry in isPossible look up undefined, which isn't false, and
  // stay enabled.
  const { canDeposit, canWithdraw } = useOneCoinAllowDW(coin.base);
  // Some coins, such as leveraged tokens, never leave the exchange.
  const isPossible: Partial<Record<CoinActionName, boolean>> = {
    receive: canDeposit === true,
    send: canWithdraw === true,
  };
  return (
    <View>
      {coinActions(coin, markets, onMoveDollars).map(({ name, icon, text, act }) => (
        <SettingItemRow
          key={name}
          icon={icon}
          text={$st(text, { coin: coin.baseDisplay })}
          testID={walletIds.coinAction(name)}
          style={styles.row}
          disable={isPossible[name] === false}
          onPress={() => {
            // Must come before the action, which may open another page or the sheet for dollars.
            onClose();
            // The two actions that move money out are handed to the gate, which decides when to
            // run them. The others, deposits included, run at once.
            if (name === 'send' || name === 'withdraw') whenAllowed(act);
            else act();
          }}
        />
      ))}
      <RelatedPairs
        markets={marketsOf(coin.base, markets)}
        onChoose={(symbol) => {
          onClose();
          // Selects the pair before the market page opens, so that the page starts with the shared
          // selection already changed.
          changeExchangeSymbolInfo(symbol);
          navigate(MainRouterName.CoinMarket, { symbol });
        }}
      />
    </View>
  );
}
