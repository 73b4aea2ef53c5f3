/*
 * Lists the recorded reports in a page of the gallery and lets them be cleared. The list comes
 * straight from reportRecord through useSyncExternalStore, so a new report or a press on Clear
 * redraws the page without any state kept here. Every record is drawn by Report, which picks a
 * heading from its values and prints the rest as JSON.
 */
import { useSyncExternalStore } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type RecordedReport, reportRecord } from '@/platform/reportRecord';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { galleryIds } from '../testIds';
import { Page } from './Page';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { paddingHorizontal: 16, paddingVertical: 12, gap: 3, borderBottomWidth: 1, borderColor: theme.divider },
    name: { fontSize: 15, fontWeight: '500', color: theme.accent },
    quiet: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    none: { padding: 32, fontSize: 14, textAlign: 'center', color: theme.accentSub },
    clear: { alignSelf: 'center', marginVertical: 8 },
  });

function Report({ vendor, call, values, time }: RecordedReport) {
  const styles = useStyle(createStyles);
  // A leading string in values serves as the heading and is left out of the details. For example,
  // values of ['grid_adjust_enter', { quote: 'USDT' }] give that name above {"quote":"USDT"}. If
  // the first value is something else, or there is none, the heading is the call and all values
  // stay in the details.
  const [first, ...others] = values;
  const [name, details] = typeof first === 'string' ? [first, others] : [call, values];
  return (
    <View style={styles.row} testID={galleryIds.report}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.quiet}>
        {new Date(time).toLocaleTimeString()} {vendor} {call}
      </Text>
      {details.length > 0 && <Text style={styles.quiet}>{details.map((each) => JSON.stringify(each)).join(' ')}</Text>}
    </View>
  );
}

/** Events that the app has reported to the outside services in this run, the newest first. */
export function ReportsPage() {
  const styles = useStyle(createStyles);
  // Both functions are handed over unbound, so they must work without a receiver. React compares
  // the results of list by identity, so it has to return the same array until the record changes,
  // or the page would render endlessly.
  const reports = useSyncExternalStore(reportRecord.subscribe, reportRecord.list);
  // Keys count from the end because new reports come in at the front. Three reports have the keys
  // 3, 2 and 1; a fourth gets 4 and the older rows keep theirs, where a plain index would shift
  // them all.
  return (
    <Page title="Reported events">
      <PButton text="Clear" style={styles.clear} onPress={reportRecord.clear} />
      <FlatList
        data={reports}
        keyExtractor={(_, position) => String(reports.length - position)}
        renderItem={({ item }) => <Report {...item} />}
        ListEmptyComponent={<Text style={styles.none}>Nothing was reported.</Text>}
      />
    </Page>
  );
}
