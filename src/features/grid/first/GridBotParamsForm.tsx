/*
 * Draws the four settings of a grid as controlled fields and works out on each render what balance
 * they need. No text is kept here: an edit goes up through onChange and comes back in fields,
 * which lets the parent fill the form too. The result of the calculation feeds the notes and the
 * offer to get more coins, while the button hands the texts to createFirstGrid, which checks them
 * again before it asks for confirmation.
 */
import { StyleSheet, View } from 'react-native';
import { GetMoreCoins, shortfallOf, TradeButton } from '@/features/bots';
import { useRequiredBalance } from '@/lib/bot-trading/grid/gridBalanceHooks';
import { totalBalance } from '@/lib/bot-trading/grid/totalBalance';
import { TradeField } from '@/ui/inputs/TradeField';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { gridIds } from '../testIds';
import { createFirstGrid, type FirstGridDesk, marketOfDesk } from './createFirstGrid';

const styles = StyleSheet.create({
  form: { gap: 18 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1, minWidth: 0 },
});

/** Fields of the form, as the user typed them. */
export interface FirstGridFields {
  top: string;
  bottom: string;
  count: string;
  /** Base amount of one order. */
  perVolume: string;
}

interface Props {
  /**
   * Owned by the parent; a change that it doesn't store never appears in the field.
   */
  fields: FirstGridFields;
  onChange: (change: Partial<FirstGridFields>) => void;
  desk: FirstGridDesk;
}

/** Form for the first kind of grid with settings by hand. */
export function GridBotParamsForm({ fields, onChange, desk }: Props) {
  const { symbol, funds, latest, $st } = desk;
  const { quote, baseDisplay } = symbol;
  const [isBusy, run] = useOneAttempt();
  // The unfinished texts go in as they are, so half-filled settings are answered through
  // needs.error, which takes the place of the required amount in the notes.
  const needs = useRequiredBalance({ ...fields, ...funds }, latest, marketOfDesk(desk), $st);
  const total = totalBalance(funds.baseAvailable, funds.quoteAvailable, latest);
  // An empty total is passed on as undefined, so an unknown balance isn't given as an amount.
  const shortfall = shortfallOf(quote, total || undefined, needs.total);
  // The field's name is also the key of the change, so an edit touches just that one setting. Only
  // perVolume differs in its test ID, where it goes by invest.
  const field = (name: keyof FirstGridFields, label: string, precision: number, style?: object) => (
    <TradeField
      testID={gridIds[name === 'perVolume' ? 'invest' : name]}
      style={style}
      label={label}
      value={fields[name]}
      precision={precision}
      onTextChanged={(text) => onChange({ [name]: text })}
    />
  );
  const create = () =>
    run(async () => {
      // The boolean answer is dropped, since refusals are already shown as a toast in there.
      await createFirstGrid(fields, desk);
    });
  return (
    <View style={styles.form}>
      <View style={styles.range}>
        {field('bottom', `${$st('grid_order_low')} (${quote})`, symbol.precision, styles.price)}
        {field('top', `${$st('grid_order_high')} (${quote})`, symbol.precision, styles.price)}
      </View>
      {field('count', $st('gird_row_count'), 0)}
      {field('perVolume', `${$st('trade_grid_per_volume')} (${baseDisplay})`, symbol.amount)}
      <Notes
        isWarning={needs.error !== ''}
        lines={[
          needs.error || $st('grid_first_needs', { required: needs.required.replace('= ', '') }),
          needs.error === '' && needs.detail,
        ]}
      />
      {shortfall && <GetMoreCoins {...shortfall} />}
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
