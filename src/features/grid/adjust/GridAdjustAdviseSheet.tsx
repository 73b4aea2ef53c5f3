/*
 * Decides whether a change goes straight to confirmation or first gets a rival suggestion.
 * presentAdjustment is the way in: if isWorthAdvice says no, it reports and confirms at once,
 * otherwise it presents GridAdjustAdviseSheet. The sheet calculates the suggested adjustment,
 * finds out whether the balance allows it and holds the choice, and the option view draws both
 * adjustments as radio buttons. Either way ends in confirmAdjustment with a complete
 * GridAdjustment, so the next step needn't know which one was picked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { adjustmentEffect } from '@/lib/bot-trading/grid/adjustmentEffect';
import { type GridAdjustment, GridAPProcessor } from '@/lib/bot-trading/grid/GridAPProcessor';
import { isSet } from '@/lib/bot-trading/isSet';
import { amountText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Radio } from '@/ui/choices/Radio';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { adjustmentLoss, isWorthAdvice } from './adjustmentLoss';
import type { AdjustedGrid } from './adjustOperation';
import { confirmAdjustment } from './confirmAdjustment';
import { adjustIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    intro: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    option: { marginTop: 12, padding: 14, borderWidth: 1, borderRadius: 12, borderColor: theme.divider },
    chosen: { borderColor: theme.primary },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: '500', color: theme.accent },
    fact: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    loss: { fontSize: 13, lineHeight: 18, color: theme.errorText },
  });

interface OptionsProps extends AdjustedGrid {
  own: GridAdjustment;
  advised: GridAdjustment;
  /** Reason why the suggested prices can't be chosen. */
  obstacle: string | undefined;
  /**
   * The choice after the sheet has allowed for the obstacle, not simply the last option tapped.
   */
  choice: 'own' | 'advised';
  onChoice: (choice: 'own' | 'advised') => void;
}

/** Choice between the prices that the grid's owner has typed and suggested prices, which avoid the loss. */
function GridAdjustParamsOptionView({ own, advised, obstacle, choice, onChoice, bot }: OptionsProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const effect = adjustmentEffect(own, bot);
  // Without an effect no loss can be worked out, and the owner's option then carries no warning.
  const loss = effect && adjustmentLoss(own, effect, bot);
  // The warnings differ in weight. The loss under the owner's prices just informs, and that option
  // stays open; the obstacle under the suggested ones also disables their radio button. The names
  // are kept as literals so that they fit onChoice and the test ids.
  const options = [
    {
      name: 'own',
      title: $st('grid_adjust_own_prices'),
      adjustment: own,
      warning: loss && $st('grid_adjust_own_loss', { amount: amountText(loss.amount, bot.quote) }),
    },
    {
      name: 'advised',
      title: $st('grid_adjust_advised_prices'),
      adjustment: advised,
      warning: obstacle,
    },
  ] as const;
  return (
    <View>
      <Text style={styles.intro}>{$st('grid_adjust_params_advise_question')}</Text>
      <View role="radiogroup">
        {options.map(({ name, title, adjustment: { params, addQuoteAmount }, warning }) => (
          <Radio
            key={name}
            testID={adjustIds.option(name)}
            checked={name === choice}
            disabled={name === 'advised' && !!obstacle}
            style={[styles.option, name === choice && styles.chosen]}
            onChange={() => onChoice(name)}
          >
            <View style={styles.texts}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.fact}>
                {$st('grid_adjust_option', {
                  bottom: priceText(params.bottom, { exact: true }),
                  top: priceText(params.top, { exact: true }),
                  quote: bot.quote,
                  count: params.count,
                })}
              </Text>
              {isSet(addQuoteAmount) && (
                <Text style={styles.fact}>
                  {$st('grid_adjust_option_adds', {
                    amount: amountText(addQuoteAmount, bot.quote, { rounding: SafeDecimal.ROUND_CEIL }),
                  })}
                </Text>
              )}
              {warning && <Text style={styles.loss}>{warning}</Text>}
            </View>
          </Radio>
        ))}
      </View>
    </View>
  );
}

const { enumFirebase, enumMixpanel } = DATA_REPORT_CHANNEL;
/**
 * Says which prices were confirmed, 'normal' for the owner's and 'recom_param' for the suggested
 * ones. The result of the report is not waited for, so it can't hold up the confirmation.
 */
const reportChoice = (status: 'normal' | 'recom_param', channel: DATA_REPORT_CHANNEL = enumMixpanel) =>
  void ReportManager.report('grid_adjust_param_confirm', { status }, [channel]);

interface Props extends AdjustedGrid {
  adjustInfo: GridAdjustment;
}

/** Suggests other prices, because the typed ones would sell coins for less than they have cost. */
function GridAdjustAdviseSheet({ adjustInfo, bot, desk }: Props) {
  const $st = useStr();
  // Starts from the owner's parameters and may not have its result at once. Until then the sheet
  // can already be used for the owner's prices.
  const advised = GridAPProcessor.useCalcAdviseParam(adjustInfo.params, bot, desk.api);
  const { addQuoteAmount, params } = advised;
  const isKnown = addQuoteAmount !== '';
  // An unknown balance blocks the suggestion just as one that is too small does, but with its own
  // message. The check must come first, because the comparison needs a number. If 50 has to be
  // added, a balance of 50 passes and 49.99 is too little.
  const obstacleOf = ({ quoteAvailable }: typeof params) => {
    if (quoteAvailable === undefined) return $st('grid_adjust_balance_unknown');
    return new SafeDecimal(quoteAvailable).lt(addQuoteAmount) ? $st('grid_adjust_advice_too_dear') : undefined;
  };
  // No obstacle is looked for before the suggestion is known. In that time it can be selected, but
  // the confirm button is disabled for it.
  const obstacle = isKnown ? obstacleOf(params) : undefined;
  // The sheet opens with the owner's prices chosen, so the suggested ones are used only after a
  // tap on them.
  const [chosen, choose] = useState<'own' | 'advised'>('own');
  // Derived on each render instead of being written back to the state. If an obstacle turns up
  // after the suggestion was picked, the choice falls back to the owner's prices at once, and the
  // pick returns when the obstacle goes.
  const choice = obstacle ? 'own' : chosen;
  // Goes by choice and not by chosen, so that a suggestion with an obstacle can't be sent on.
  const goOn = () => {
    reportChoice(choice === 'own' ? 'normal' : 'recom_param');
    confirmAdjustment(choice === 'own' ? adjustInfo : advised, { bot, desk });
  };
  return (
    <SheetContentWrap
      title={$st('grid_adjust_params_advise_title')}
      content={
        <GridAdjustParamsOptionView
          own={adjustInfo}
          advised={advised}
          obstacle={obstacle}
          choice={choice}
          onChoice={choose}
          bot={bot}
          desk={desk}
        />
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_adjust_params_advise_confirm')}
      confirmDisabled={choice === 'advised' && !isKnown}
      onConfirm={goOn}
    />
  );
}

/**
 * Shows a change that the exchange would accept, for the owner to confirm. If suggested prices would spare the owner a
 * loss, they stand beside it.
 */
export function presentAdjustment(adjustInfo: GridAdjustment, adjusted: AdjustedGrid): void {
  // Without a loss worth advice the extra sheet would only be one more tap, so the change goes
  // directly to confirmation.
  if (!isWorthAdvice(adjustInfo, adjusted.bot)) {
    // The channel depends on the way here: a change that adds money is reported to Mixpanel, one
    // without an addition to Firebase. Choices made in the advice sheet use the default of
    // reportChoice, which is Mixpanel.
    reportChoice('normal', isSet(adjustInfo.addQuoteAmount) ? enumMixpanel : enumFirebase);
    confirmAdjustment(adjustInfo, adjusted);
    return;
  }
  const advice = <GridAdjustAdviseSheet {...adjusted} adjustInfo={adjustInfo} />;
  adjusted.desk.sheet.present(StackBottomSheetType.custom, advice);
}
