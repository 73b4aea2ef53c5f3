/*
 * Holds the state for three ways to set up a bot and shows one of them at a time. The values of
 * each form live here and not in the form, because a form is unmounted when another tab opens and
 * would lose them. A copied bot fills the first values and picks the first tab. Suggested settings
 * can move from the first form to the manual one through `copyOrder`.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { useMartingaleAIInfo } from '@/lib/bot-trading/martingale/serviceHooks';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { toast } from '@/ui/overlays/toast';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { type EvenFields, evenFields, ladderFields } from './fields';
import { type FollowedFields, followedFields } from './followedFields';
import { MartingaleAITrading } from './MartingaleAITrading';
import { MartingaleDIYTrading } from './MartingaleDIYTrading';
import { MartingaleManualTrading } from './MartingaleManualTrading';
import { useFields } from './useFields';

const styles = StyleSheet.create({ form: { gap: 20 } });

/**
 * The numbers are positions in the `items` of the tab bar below, so both have to keep the same
 * order.
 */
const Tab = { ai: 0, manual: 1, custom: 2 } as const;
const { normal } = MartingaleSubType;

const tabOf = ({ isLadder }: FollowedFields): number => (isLadder ? Tab.custom : Tab.manual);

/** Forms for a standard martingale: with suggested settings, with settings by hand, or order by order. */
export function MartingaleStandard(props: BotCreateFormProps) {
  const $st = useStr();
  const { symbol, tradeAPI, followOrder } = props;
  // Worked out once, on the first render. A `followOrder` that changes later doesn't overwrite
  // what the user has typed.
  const [followed] = useState(() => followedFields(followOrder, normal, $st));
  const [tab, setTab] = useState<number>(followed ? tabOf(followed) : Tab.ai);
  // Counts requests for advice. Raising it gives the hook below a different argument, which is how
  // asking again reaches it.
  const [attempt, setAttempt] = useState(0);
  const advice = useMartingaleAIInfo(tradeAPI, symbol.base, symbol.quote, attempt);
  const [, , adviceError] = advice;
  // Run as an effect on the error, so that typing in a form, which renders this component again,
  // doesn't repeat the toast.
  useEffect(() => {
    if (adviceError) toast(adviceError);
  }, [adviceError]);
  // Of a copied bot only the amount is used here, since the other settings come from the advice.
  const [proposal, changeProposal] = useFields(() => {
    const fields = evenFields(normal);
    return { ...fields, amount: followed?.even.amount ?? fields.amount, choice: 0 };
  });
  const [manual, changeManual] = useFields(() => followed?.even ?? evenFields(normal));
  const [ladder, changeLadder] = useFields(() => followed?.ladder ?? ladderFields(normal));
  // The target form shows the settings as soon as its tab opens, because both changes are made in
  // the same call.
  const copyOrder = (settings: Partial<EvenFields>) => {
    changeManual(settings);
    setTab(Tab.manual);
  };
  return (
    <View style={styles.form}>
      <SliderTopBar
        items={[
          { text: $st('home_tab_bar_title_ai') },
          { text: $st('martingale_by_hand') },
          { text: $st('mtg_custom_mode') },
        ]}
        index={tab}
        onSelected={setTab}
      />
      {tab === Tab.ai && (
        <MartingaleAITrading
          {...props}
          advice={advice}
          onAskAgain={() => setAttempt(attempt + 1)}
          fields={proposal}
          onChange={changeProposal}
          copyOrder={copyOrder}
        />
      )}
      {tab === Tab.manual && <MartingaleManualTrading {...props} fields={manual} onChange={changeManual} />}
      {tab === Tab.custom && <MartingaleDIYTrading {...props} fields={ladder} onChange={changeLadder} />}
    </View>
  );
}
