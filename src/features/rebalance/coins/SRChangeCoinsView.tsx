/*
 * Lists the coins of a portfolio for editing, with a button to choose coins and the sum of the
 * shares below. It hands each change to the parent as a function from the current coins to the
 * next ones, so edits that follow each other closely build on one another. The rows edit or remove
 * one coin, while the page for choosing coins replaces the whole selection.
 */
import { useCallback, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { isWhole, type SRCoinEntry, sumOfShares } from '@/lib/bot-trading/rebalance/portfolio';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';
import {
  type ChangeCoins,
  type Coins,
  MOST_COINS,
  shareText,
  withChosen,
  withCoin,
  withoutCoin,
} from './portfolioChanges';
import { SRPositionEditorCell } from './SRPositionEditorCell';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 8 },
    add: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderRadius: 10,
      borderColor: theme.secondary,
    },
    addText: { fontSize: 14, fontWeight: '500', color: theme.accent },
    full: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    sum: { minHeight: 28, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    sumTitle: { fontSize: 13, color: theme.accentSub },
    sumValue: { flexShrink: 1, fontSize: 14, fontWeight: '700', textAlign: 'right', color: theme.accent },
    wrong: { color: theme.errorText },
  });

/** Sum of all shares. */
function ShareSum({ coins }: { coins: Coins }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Three shares of 0.33 read as "99%" here, in the error colour and within a text about what the
  // sum should be.
  const sum = shareText(sumOfShares(coins).toString());
  const isRight = isWhole(coins);
  return (
    <View style={styles.sum}>
      <Text style={styles.sumTitle}>{$st('sr_cur_sum_proportion')}</Text>
      <Text
        testID={rebalanceIds.shareSum}
        accessibilityLiveRegion="polite"
        style={[styles.sumValue, !isRight && styles.wrong]}
      >
        {isRight ? sum : $st('sr_sum_should_be', { sum })}
      </Text>
    </View>
  );
}

interface Props {
  coins: Coins;
  onCoinsChanged: ChangeCoins;
}

/**
 * Lets the user change the coins of a portfolio and their shares. The component that shows this one keeps the coins.
 */
export function SRChangeCoinsView({ coins, onCoinsChanged }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The functions of the rows never change, so that a row isn't drawn again while another one changes.
  const latest = useRef(coins);
  // Written after the commit and not while rendering, so a render that React throws away can't
  // leave its coins in the ref.
  useLayoutEffect(() => {
    latest.current = coins;
  }, [coins]);
  // Reads the coins from the ref at the time of the press, so `coins` needn't be a dependency. The
  // callbacks stay the same only as long as `onCoinsChanged` does; a parent that passes a new
  // function on each render makes all memoized rows draw again.
  const chooseCoins = useCallback(
    () =>
      navigate('SRMultiChooseCoin', {
        defaultSymbols: latest.current.flatMap(({ symbol }) => symbol ?? []),
        // `now` can differ from the symbols that the page was opened with. Coins are matched by
        // `base`, so shares edited in the meantime are kept.
        onChoose: (symbols) => onCoinsChanged((now) => withChosen(now, symbols)),
      }),
    [onCoinsChanged],
  );
  // The row is found by `index`, so no two coins of the list may have the same one.
  const changeCoin = useCallback((coin: SRCoinEntry) => onCoinsChanged((now) => withCoin(now, coin)), [onCoinsChanged]);
  const removeCoin = useCallback(
    (coin: SRCoinEntry) => onCoinsChanged((now) => withoutCoin(now, coin)),
    [onCoinsChanged],
  );
  // A row's key is the coin's `base`, so the row stays with its coin when places change; the index
  // stands in for an entry without a symbol. At the limit a note replaces the button, but a press
  // on a row's coin still opens the choice. An empty portfolio shows no sum.
  return (
    <View style={styles.list}>
      {coins.map((coin) => (
        <SRPositionEditorCell
          key={coin.symbol?.base ?? coin.index}
          coin={coin}
          onAddCoinsPress={chooseCoins}
          onDeleteCoin={removeCoin}
          onPercentChanged={changeCoin}
        />
      ))}
      {coins.length < MOST_COINS ? (
        <TouchableOpacity testID={rebalanceIds.addCoin} style={styles.add} onPress={chooseCoins}>
          <Icon name="plus" size={16} color={theme.accent} />
          <Text style={styles.addText}>{$st('add_a_new_coin')}</Text>
        </TouchableOpacity>
      ) : (
        <Text style={styles.full}>{$st('sr_coins_choose_is_already_full', { max: MOST_COINS })}</Text>
      )}
      {coins.length > 0 && <ShareSum coins={coins} />}
    </View>
  );
}
