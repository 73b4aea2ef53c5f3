/*
 * Shows the coins of one published portfolio and lets the user add them to the choice made so far.
 * The choice starts from the coins passed in the route, and each change is sent back through
 * onConfigure. Confirming closes this page and the chooser behind it, then submits the coins.
 * Going back keeps them in that chooser without submitting.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type SRSymbol, symbolOfCoin } from '@/lib/bot-trading/rebalance/portfolio';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { MOST_COINS } from '../coins/portfolioChanges';
import { rebalanceIds } from '../testIds';
import { ChooserPage } from './ChooserPage';
import { SRChooseNoValueView } from './SRChooseCoinSpot';
import { SRMultiChooseCoinItem } from './SRMultiChooseCoinItem';
import { useCoinChoice } from './useCoinChoice';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { paddingHorizontal: 16, paddingVertical: 12, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * A constant, so the default does not become a new array on each render.
 */
const NONE: readonly SRSymbol[] = [];

/** Page that adds coins of a published portfolio to those that the user has already chosen. */
export default function SRMutilChoosePickCoinsPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const { items, defaultSymbols = NONE, onConfigure, submitCoins } = useRouteParams<'SRMutilChoosePickCoinsPage'>();
  const { chosen, setChosen, toggle } = useCoinChoice(defaultSymbols);
  // Coins for which no symbol is found become an empty array, which flatMap drops. Without a
  // portfolio the result is an empty list, and the page then shows the notice and no button for
  // choosing all.
  const coins = items?.portfolio.flatMap(({ base }) => symbolOfCoin(base) ?? []) ?? [];
  // Counts coins from outside this portfolio too, so rows here can be dimmed though few of them
  // are chosen.
  const isFull = chosen.length >= MOST_COINS;

  const chooseAll = () => {
    // Starts from the coins that came with the page, not from the present choice, so toggles made
    // here since then are replaced. With BTC and ETH passed in and a portfolio of ETH and SOL, the
    // result is BTC, ETH, SOL: the set keeps ETH from appearing twice.
    const known = new Set(defaultSymbols.map(({ base }) => base));
    const all = [...defaultSymbols, ...coins.filter(({ base }) => !known.has(base))];
    // All or nothing: if the sum passes the limit a message appears and the choice stays as it
    // was. Exactly the limit is still accepted.
    if (all.length > MOST_COINS) toast($st('sr_multi_choose_full_list_is_too_much', { max: MOST_COINS }));
    else setChosen(all);
  };
  // The chooser behind this page hears of each change, so that it keeps the coins however the user goes back.
  useEffect(() => onConfigure?.(chosen), [chosen, onConfigure]);
  // The text and rows are drawn from the portfolio, while the count on the button covers the whole
  // choice, so it can exceed the marked rows.
  return (
    <ChooserPage
      header={
        <NavigationHeader
          title={$st('sr_multi_choose_pick_coins')}
          rightComponent={
            coins.length > 0 && (
              <NavigationRight
                icon="success"
                testID={rebalanceIds.chooseAll}
                accessibilityLabel={$st('sr_choose_all')}
                onPress={chooseAll}
              />
            )
          }
        />
      }
      count={chosen.length}
      onConfirm={() => {
        // Closes this page and the chooser behind it, back to the page that opened the chooser.
        navigation.dispatch(StackActions.pop(2));
        // Hands over the choice directly, as the chooser's own confirm handler does not run on
        // this path.
        submitCoins?.(chosen);
      }}
    >
      {coins.length === 0 ? (
        <SRChooseNoValueView />
      ) : (
        <ScrollView>
          <Text style={styles.text}>{items?.description}</Text>
          {coins.map((symbol) => (
            <SRMultiChooseCoinItem
              key={symbol.base}
              symbol={symbol}
              isSelect={chosen.some(({ base }) => base === symbol.base)}
              disableWhileNotSelect={isFull}
              onPress={toggle}
            />
          ))}
        </ScrollView>
      )}
    </ChooserPage>
  );
}
