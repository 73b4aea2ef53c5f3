/*
 * Runs the form where the user picks a level of risk and an investment, and the trade service
 * supplies the rest. The chosen suggestion becomes settings, which are laid over the entered
 * fields and turned into params for the investment, the plan and the creation. An effect adds an
 * upper price once the current price is known; before that, the create button only shows a
 * message. The settings can also be handed to the manual form.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { adviceSettings } from '@/lib/bot-trading/martingale/aiParameters';
import type { Asked } from '@/lib/bot-trading/martingale/serviceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMartingaleAdvice } from '@/lib/trade/wireAdvice';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { SingleChooseSheet } from '@/ui/sheets/SingleChooseSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AdviceCard } from './AdviceCard';
import { CreateFoot, Investment } from './FormFoot';
import { fieldErrors } from './fieldErrors';
import type { EvenFields } from './fields';
import { useCreateMartingale } from './useCreateMartingale';
import { useMartingaleParams } from './useMartingaleParams';

const styles = StyleSheet.create({ form: { gap: 18 } });

/** Fields of the form with suggested settings. The user decides only the level of risk and the investment. */
export interface ProposalFields extends EvenFields {
  /**
   * Position in the list of suggestions, not an identifier, so it is only meaningful for the list
   * at hand.
   */
  choice: number;
}

interface Props extends BotCreateFormProps {
  /**
   * Tuple of the suggestions, whether they are loading, and the failure.
   */
  advice: Asked<WireMartingaleAdvice[]>;
  onAskAgain: () => void;
  fields: ProposalFields;
  onChange: (change: Partial<ProposalFields>) => void;
  /** Copies the suggested settings to the form for settings by hand. */
  copyOrder: (settings: Partial<EvenFields>) => void;
}

/** Form for a martingale with the settings that the trade service suggests. */
export function MartingaleAITrading({ advice, onAskAgain, fields, onChange, copyOrder, ...host }: Props) {
  const [tastes, isLoading, failure] = advice;
  const $st = useStr();
  const sheet = useAppSheet();
  // The choice matters only to this form and is kept out of the fields that the params are made
  // from.
  const { choice, ...ownFields } = fields;
  // Undefined if the list is empty or shorter than the choice; the settings are then undefined as
  // well.
  const taste = tastes[choice];
  const settings = taste && adviceSettings(taste);
  // The settings come last and so win over fields of the same name. The hook must run on every
  // render, even without a suggestion, so a price step of "0" fills in then.
  const params = useMartingaleParams({ ...ownFields, ...(settings ?? { priceScaleParams: '0' }) }, host.symbol);
  const { create, isBusy } = useCreateMartingale(host, params, { isFromAI: true });
  const { currentPrice } = params;
  // Asks only whether a value is set.
  const isRangeKnown = fields.stopPrice !== undefined;
  // Writes once: after the change stopPrice is defined and the effect returns early, so later
  // price moves don't shift the bound. A current price of 100 gives "200"; 0.12346 with 4 decimal
  // places gives 0.24692, cut to "0.2469".
  useEffect(() => {
    if (isRangeKnown || !currentPrice) return;
    // Sets an upper price: a round that begins at twice the current price isn't what the service suggested.
    onChange({ stopPrice: SafeDecimal.mul(currentPrice, 2).toDP(host.symbol.precision).toString() });
  }, [isRangeKnown, currentPrice, host.symbol.precision, onChange]);

  // Stands below all hooks, since React needs them called in the same order on each render. The
  // content is null because the form is drawn only after loading.
  if (isLoading || failure) {
    return (
      <Loaded of={{ failure, reload: onAskAgain }} height={240}>
        {() => null}
      </Loaded>
    );
  }
  // The sheet identifies its entries by text, so the position is written as "1" and read back as
  // 1.
  const chooseTaste = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SingleChooseSheet
        title={$st('martingale_risk_preference')}
        desc={$st('martingale_risk_preference_desc')}
        data={tastes.map(({ name }, index) => ({ title: name, type: String(index) }))}
        defaultType={String(choice)}
        onChanged={({ type }) => onChange({ choice: Number(type) })}
        onClose={sheet.dismissAll}
      />,
      ['60%'],
    );
  return (
    <View style={styles.form}>
      <AdviceCard
        name={taste?.name}
        settings={settings}
        quote={host.symbol.quote}
        onChoose={chooseTaste}
        onCopy={() => settings && copyOrder(settings)}
      />
      <Investment params={params} amount={fields.amount} error={fieldErrors(params, $st).invest} onChange={onChange} />
      <CreateFoot
        params={params}
        isBusy={isBusy}
        onCreate={() => (isRangeKnown ? create() : toast($st('trade_query_ticker_error')))}
      />
    </View>
  );
}
