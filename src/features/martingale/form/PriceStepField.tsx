/*
 * Edits the step between buys, either as a percentage or as an amount of the quote coin. For a bot
 * that doesn't track the price it is one field with a unit menu at its end. For a tracking bot the
 * menu is left out and a second field asks for the trailing percentage. The values come from
 * `fields`, whereas `params` supplies the symbol and the mode, and edits leave through `onChange`
 * as partial changes.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PriceScaleTrailingPercentageMin } from '@/lib/bot-trading/martingale/limits';
import { isTracking, type MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { MartingalePriceScaleType } from '@/lib/trade/wireBotSettings';
import { Icon } from '@/ui/icons/Icon';
import { TradeField } from '@/ui/inputs/TradeField';
import { DropDownView } from '@/ui/popovers/DropDownView';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';
import type { FieldErrors } from './fieldErrors';
import type { EvenFields } from './fields';
import { PercentField } from './PercentField';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    fields: { gap: 18 },
    unit: {
      height: 30,
      marginRight: 6,
      paddingHorizontal: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
      borderRadius: 6,
      backgroundColor: theme.c_F2F4F7_1,
    },
    unitText: { fontSize: 12, fontWeight: '700', color: theme.c_292C33_1 },
  });

const { percentage, fixed_num } = MartingalePriceScaleType;

/**
 * `fields` holds the texts as typed and `errors` the messages that belong to them. The component
 * stores neither.
 */
interface Props {
  params: MartingaleUserParams;
  fields: EvenFields;
  errors: FieldErrors;
  onChange: (change: Partial<EvenFields>) => void;
}

/** Field for how far the price has to fall from one buy to the next. */
export function PriceStepField({ params, fields, errors, onChange }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { quote, precision } = params.symbol;
  // Decides the unit shown and the decimals allowed: a fixed step takes the precision of the
  // symbol, a percentage takes two decimals.
  const isFixed = fields.priceScaleType === fixed_num;
  // Props shared by both variants below, so the step has the same test ID, error and hint in
  // either of them.
  const step = {
    testID: martingaleIds.field('step'),
    label: $st('martingale_price_scale'),
    value: fields.priceScaleParams,
    error: errors.step,
    hint: $st('martingale_price_step_hint'),
    // Sends the text without its unit, so `priceScaleType` has to be read with it to know what the
    // number means.
    onTextChanged: (priceScaleParams: string) => onChange({ priceScaleParams }),
  };
  // Empties the field with a new unit: the number would mean something else.
  const choose = (priceScaleType: MartingalePriceScaleType) =>
    priceScaleType !== fields.priceScaleType && onChange({ priceScaleType, priceScaleParams: '' });
  // Passed as a render function for the end of the field. Picking the unit that is already set
  // changes nothing, so the typed number stays.
  const unit = () => (
    <DropDownView
      testID={martingaleIds.unit}
      accessibilityLabel={$st('martingale_step_unit')}
      dropDownItems={[
        { title: $st('martingale_percent_step'), onPress: () => choose(percentage) },
        { title: $st('martingale_fixed_step', { quote }), onPress: () => choose(fixed_num) },
      ]}
    >
      <View style={styles.unit}>
        <Text style={styles.unitText}>{isFixed ? quote : '%'}</Text>
        <Icon name="chevronDown" size={12} color={theme.accentSub} />
      </View>
    </DropDownView>
  );
  // A bot that follows the price has its steps in percent only.
  if (!isTracking(params)) return <TradeField {...step} precision={isFixed ? precision : 2} renderSuffixView={unit} />;
  // Both fields are plain percentages here. The step keeps its handler, but with no menu the unit
  // can't be changed from this form.
  return (
    <View style={styles.fields}>
      <PercentField {...step} />
      <PercentField
        testID={martingaleIds.field('stepTrailing')}
        label={$st('martingale_price_scale_trailing_percentage')}
        value={fields.price_scale_trailing_percentage}
        error={errors.stepTrailing}
        hint={$st('martingale_trailing_range', { min: PriceScaleTrailingPercentageMin })}
        onTextChanged={(text) => onChange({ price_scale_trailing_percentage: text })}
      />
    </View>
  );
}
