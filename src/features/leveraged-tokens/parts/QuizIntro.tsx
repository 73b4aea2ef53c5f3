/*
 * Content shown before the quiz: a short text, a link to the tutorial, a checkbox about the risk
 * and two buttons. The tick is the only state, and it decides what the start button does. Opening
 * the quiz and closing this content are left to the caller through `onEnter` and `onCancel`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { articleUrl } from '@/core/i18n/articles';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { toast } from '@/ui/overlays/toast';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { ArticleLink } from '@/ui/text/ArticleLink';
import { Text } from '@/ui/text/Text';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24, paddingBottom: 24, gap: 16 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
  });

/** Explains the quiz on leveraged tokens before it begins. */
export function LeverageCoinExamAlertContainer({ onCancel, onEnter }: { onCancel: () => void; onEnter: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The address of the tutorial depends on the user's language.
  const locale = useLocale();
  // Starts unticked at each mount; the tick is neither stored nor handed to the caller.
  const [knowsRisk, setKnowsRisk] = useState(false);
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('answer_to_start_leverage_coin_trade')} />
      <Text style={styles.text}>{$st('learn_to_start_leverage_coin_trade_desc')}</Text>
      <ArticleLink
        testID={leveragedIds.article}
        text={$st('read_leverage_coin_tutorial')}
        url={articleUrl('leveragedTokens', locale)}
      />
      <Checkbox
        testID={leveragedIds.knowsRisk}
        text={$st('already_know_leverage_coin_risk')}
        checked={knowsRisk}
        onChange={setKnowsRisk}
      />
      <ButtonRow
        buttons={[
          { text: $st('button_not_now'), type: 'cancelV2', onPress: onCancel },
          {
            text: $st('start_answer'),
            type: 'primary',
            testID: leveragedIds.startQuiz,
            // The button stays enabled without the tick so that a press can explain itself: it
            // shows the tip as a toast, and `onEnter` is not called.
            onPress: () => (knowsRisk ? onEnter() : toast($st('read_tutorial_tip'))),
          },
        ]}
      />
    </View>
  );
}
