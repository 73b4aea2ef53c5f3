/*
 * Puts the settings of a martingale before the user in a sheet and turns the answer into a
 * boolean. The body draws the prepared confirmation as it is, and only the answer "1" counts as
 * consent; any other gives false. Nothing is started here: that is up to whoever receives the
 * answer.
 */
import { StyleSheet, View } from 'react-native';
import { map, type Observable } from 'rxjs';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { Notes } from '@/ui/text/Notes';
import { LadderTable } from '../ladder/LadderTable';
import { martingaleIds } from '../testIds';
import type { MartingaleConfirmation } from './confirmation';

const styles = StyleSheet.create({ body: { gap: 16, paddingHorizontal: 4 } });

/**
 * The ladder is optional, and its table is left out without one. A fact's name serves as React key
 * and as part of its test id, so names must be unique within a confirmation.
 */
function MartingaleConfirm({ facts, ladder, isTracking, plan }: MartingaleConfirmation) {
  return (
    <View style={styles.body} testID={martingaleIds.confirm}>
      <View>
        {facts.map(({ name, title, value }) => (
          <View key={name} testID={martingaleIds.confirmRow(name)}>
            <LeftRightTextRow leftText={title} rightText={value} />
          </View>
        ))}
      </View>
      {ladder && <LadderTable rows={ladder} isTracking={isTracking} />}
      <Notes lines={plan} />
    </View>
  );
}

/** Shows what is about to be started, and answers whether the user wants it. */
export const MartingaleConfirmShow = (confirmation: MartingaleConfirmation, $st: Translate): Observable<boolean> =>
  commonAlertShowObserve({
    title: $st('params_confirmation_title'),
    content: <MartingaleConfirm {...confirmation} />,
    cancelTitle: $st('trade_cancel'),
    confirmTitle: $st('trade_enter'),
    defaultSnapPoints: ['85%'],
  }).pipe(map((answer) => answer === '1'));
