/*
 * Shows the coins of a pair as pressable places, followed by the investment and the button that
 * starts the bot. The coins and the amount live in useRebalanceForm; a press on a place opens the
 * page for choosing a coin, its answer goes back through updateCoin, and the new params then reach
 * the places, Investment and useCreateRebalance. The rule is a constant here, so a copied bot
 * hands on its coins and investment but not its rule.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { isSet } from '@/lib/bot-trading/isSet';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { SmartRebalanceMode, SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { shareText } from '../coins/portfolioChanges';
import { FIRST_RULE } from '../rules/rule';
import { rebalanceIds } from '../testIds';
import { Investment } from './Investment';
import { useCreateRebalance } from './useCreateRebalance';
import { useRebalanceForm } from './useRebalanceForm';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    places: { gap: 10 },
    place: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: 14,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    name: { flex: 1, fontSize: 15, fontWeight: '700', color: theme.accent },
    empty: { fontWeight: '400', color: theme.accentSub },
    share: { fontSize: 14, color: theme.accentSub },
    hint: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Rule of a bot with two coins: it checks their shares every 15 minutes. */
const RULE = { ...FIRST_RULE, mode: SmartRebalanceMode.periodic };
/**
 * Share for a place that has none yet, as a fraction of one: two such places make 0.5 + 0.5 = 1.
 */
const HALF = '0.5';

/**
 * An entry without a symbol is an empty place. It shows the placeholder instead of icon and share
 * but can still be pressed, which is how a pair with a coin missing gets completed.
 */
function Place({ coin, onPress }: { coin: SRCoinEntry; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { index, symbol, percent } = coin;
  return (
    <TouchableOpacity testID={rebalanceIds.place(index)} style={styles.place} onPress={onPress}>
      {symbol && <IconCoinMarket target={symbol.baseDisplay} size={24} isLeverage={symbol.isLeverage} />}
      <Text numberOfLines={1} style={[styles.name, !symbol && styles.empty]}>
        {symbol?.baseDisplay ?? $st('choose_coin_placeholder')}
      </Text>
      {symbol && <Text style={styles.share}>{shareText(percent)}</Text>}
      <Icon name="chevronDown" size={18} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Form for a bot that holds two coins, each at half of the investment. */
export function SRDoubleTrading(host: BotCreateFormProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { params, updateCoin, setAmount, missing } = useRebalanceForm(
    SmartRebalanceSubType.double_coins,
    RULE,
    host.followOrder,
  );
  const { create, isBusy } = useCreateRebalance(host, params);
  // The closure keeps the entry that was pressed, and its index sends the answer to the right
  // place. `except` also holds the coin that is in this place now, if it is valid, so neither coin
  // of the pair is to be picked again. With shares of 0.7 and 0.3, a new coin in the first place
  // takes 0.7 and the sum stays 1; a place without a share gets 0.5.
  const choose = (place: SRCoinEntry) =>
    navigate('SRDoubleChooseCoin', {
      except: params.validCoins.map(({ symbol }) => symbol),
      // A copied bot can hold its coins at other shares than half. A new coin takes the share of the one that it
      // replaces.
      onChoose: (symbol) =>
        updateCoin({ index: place.index, symbol, percent: isSet(place.percent) ? place.percent : HALF }),
    });
  return (
    <View style={styles.form}>
      <View style={styles.places}>
        {params.coins.map((coin) => (
          <Place key={coin.index} coin={coin} onPress={() => choose(coin)} />
        ))}
        <Text style={styles.hint}>{$st('sr_double_rule')}</Text>
      </View>
      <Investment params={params} missing={missing} onChange={setAmount} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
