/*
 * Resolves the pair that a bot will trade, then shows the pair choice and the form. usePairOfForm
 * gives a symbol record or one of the strings 'missing' and 'loading'; both strings return early,
 * so the code below them works with a record. The pair choice appears only for forms with a pair
 * setting.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { FollowOrder } from '@/features/trading';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import type { BotForm, BotFormOptions } from '../BotKind';
import { BotUnAvailablePage } from './BotUnAvailablePage';
import { useFollowed } from './followed';
import { FormChoice } from './formChoice';
import { PairChoice } from './PairChoice';
import PlaceContainer from './PlaceContainer';
import { usePairOfForm } from './usePairOfForm';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    heading: { marginTop: 12, marginBottom: 12, fontSize: 16, fontWeight: '700', color: theme.accent },
    second: { marginTop: 28 },
  });

interface Props {
  page: string;
  form: BotForm;
  options: BotFormOptions;
  pair?: PairName;
  followOrder?: FollowOrder;
}

/** The choice of a pair, and the form of a bot that trades it. */
export function FormOfPair({ page, form, options, pair, followOrder }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const symbol = usePairOfForm(pair);
  // Made once and kept for the life of this component. It sits above PlaceContainer, so what it
  // holds outlasts a form that is mounted anew for another pair.
  const [choice] = useState(() => ({}));
  // Has to run before the early returns, so it also receives the two strings in place of a record.
  const followed = useFollowed(followOrder, pair, symbol);
  if (symbol === 'missing') return <BotUnAvailablePage desc={$st('create_bot_pair_missing')} />;
  if (symbol === 'loading') return <MarketsPending height={240} />;
  // PlaceContainer's key decides when the form starts over. With outlivesPair the key is the page
  // and entries survive a change of pair; otherwise it is the symbol, and another pair mounts a
  // fresh form.
  return (
    <FormChoice value={choice}>
      {form.pair && (
        <>
          <Text role="heading" style={styles.heading}>
            {$st('create_bot_choose_coin')}
          </Text>
          <PairChoice symbol={symbol} quotes={form.pair.quotes} />
        </>
      )}
      <Text role="heading" style={[styles.heading, form.pair && styles.second]}>
        {$st('create_bot_configure')}
      </Text>
      <PlaceContainer
        key={form.outlivesPair ? page : symbol.symbol}
        {...{ page, form, symbol, options }}
        followOrder={followed}
      />
    </FormChoice>
  );
}
