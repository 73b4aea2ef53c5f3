/*
 * Asks a yes-or-no question in an alert sheet whose body is a list of title and value rows with an
 * explanation below them. The exported function splits the title off its input, renders the rest
 * as the body and hands both to the shared alert. The alert's answer is then narrowed to a
 * boolean, so callers don't see its keys.
 */
import { StyleSheet, View } from 'react-native';
import { map, type Observable } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 4 },
    desc: { marginTop: 16, fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

interface Content {
  /**
   * A title also serves as the React key of its row, so two rows in one list must not share a
   * title.
   */
  rows: readonly { title: string; value: string }[];
  desc: string;
}

function SecondCheckSheetWithDesc({ rows, desc }: Content) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.body}>
      {rows.map(({ title, value }) => (
        <LeftRightTextRow key={title} leftText={title} rightText={value} />
      ))}
      <Text style={styles.desc}>{desc}</Text>
    </View>
  );
}

/** Asks again, beside the figures that make one doubt. Every other way out than the button is "no". */
export const SecondCheckSheetWithDescShow = (
  { title, ...content }: Content & { title: string },
  $st: Translate,
): Observable<boolean> =>
  commonAlertShowObserve({
    title,
    content: <SecondCheckSheetWithDesc {...content} />,
    cancelTitle: $st('trade_cancel'),
    confirmTitle: $st('trade_enter'),
  }).pipe(map((answer) => answer === '1'));
