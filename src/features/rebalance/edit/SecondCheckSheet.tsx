/*
 * Draws the coins with their shares and, below them, rows of settings, inside an alert with two
 * buttons. The caller gets a stream of booleans: the alert's answer '1' becomes true, and other
 * answers become false. Nothing is sent from here, so acting on a yes is left to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { map, type Observable } from 'rxjs';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { CoinProportionList } from '../coins/CoinProportionList';
import { rebalanceIds } from '../testIds';

/**
 * Has no colour from the theme, so it can be made once for the module, without useStyle.
 */
const styles = StyleSheet.create({ body: { gap: 12, paddingHorizontal: 4 } });

interface Props {
  coins: readonly SRCoinEntry[];
  params: readonly MoneyFact[];
}

/**
 * Coins without a symbol have no base to show and are left out of the list. The name of a setting
 * serves as React key and test ID, so names must differ within `params`.
 */
function SecondCheckSheetView({ coins, params }: Props) {
  return (
    <View style={styles.body} testID={rebalanceIds.confirm}>
      <View>
        <CoinProportionList
          portfolio={coins.flatMap(({ symbol, percent }) => (symbol ? { base: symbol.base, percent } : []))}
        />
      </View>
      <View>
        {params.map(({ name, title, value }) => (
          <View key={name} testID={rebalanceIds.confirmRow(name)}>
            <LeftRightTextRow leftText={title} rightText={value} />
          </View>
        ))}
      </View>
    </View>
  );
}

/** Shows a portfolio with its settings once more, and answers whether the user wants it. */
export const SecondCheckSheetShow = (
  title: string,
  coins: Props['coins'],
  params: Props['params'],
  $st: Translate,
): Observable<boolean> =>
  commonAlertShowObserve({
    title,
    content: <SecondCheckSheetView coins={coins} params={params} />,
    cancelTitle: $st('trade_cancel'),
    confirmTitle: $st('trade_enter'),
    defaultSnapPoints: ['85%'],
  }).pipe(map((answer) => answer === '1'));
