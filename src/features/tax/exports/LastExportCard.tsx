/*
 * Shows when the last file was requested and what became of it. The status and path come from
 * `readInfo` in exportCalls, which has already turned an expired file into an invalid one, so
 * nothing here compares times. From them the card derives one flag, which switches both the
 * colours and the choice between a download button and a line of text.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ExportRecordStatus } from '@/lib/trade/wireExports';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { exportIds } from '../testIds';
import type { LastExport } from './exportCalls';

/**
 * Text colours for the dark theme; the light theme uses darker shades of its own, written out in
 * the styles.
 */
const GREEN = '#00B070';
const ORANGE = '#EFA867';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 56,
      paddingVertical: 10,
      paddingHorizontal: 16,
      borderRadius: 16,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      backgroundColor: theme.isLight ? '#FFF4DF' : '#26282C',
    },
    ready: { backgroundColor: theme.isLight ? '#F2FBF8' : '#26282C' },
    text: { fontSize: 13, lineHeight: 18, color: theme.isLight ? '#8A5A00' : ORANGE },
    readyText: { color: theme.isLight ? '#007A4E' : GREEN },
    button: {
      height: 34,
      paddingHorizontal: 18,
      borderRadius: 17,
      justifyContent: 'center',
      backgroundColor: '#00855A',
    },
    buttonText: { fontSize: 13, fontWeight: '700', color: '#FFFFFF' },
  });

/** Card with the state of the file that was asked for last, and a button that downloads it. */
export function LastExportCard({ status, askedAt, path }: LastExport) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  // A finished file also needs a path, because `readInfo` puts an empty string where the service
  // sends none, and the button would then have nothing to open.
  const isReady = status === ExportRecordStatus.finish && path !== '';
  // Used only if the file isn't ready. Everything but `processing` gets the invalid text, which
  // includes a finished file without a path. For `none` the text is worked out too, but the card
  // leaves it out below and shows just the day of the request.
  const state =
    status === ExportRecordStatus.processing
      ? $st('transaction_export_state_processing')
      : $st('transaction_export_state_invalid');
  return (
    <View testID={exportIds.last} style={[styles.card, isReady && styles.ready]}>
      <Text style={[styles.text, isReady && styles.readyText]}>
        {$st('transaction_export_last_request', { time: dates.year_day(askedAt) })}
      </Text>
      {isReady ? (
        <TouchableOpacity testID={exportIds.download} style={styles.button} onPress={() => openURL(path)}>
          <Text style={styles.buttonText}>{$st('export_download')}</Text>
        </TouchableOpacity>
      ) : (
        status !== ExportRecordStatus.none && <Text style={styles.text}>{state}</Text>
      )}
    </View>
  );
}
