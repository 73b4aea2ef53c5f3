/*
 * Shows an indicator that the service offers as a start signal, and hands it back when the user
 * saves. The wire record is split into texts to show and values to send, so a translated label
 * never ends up among the parameters. These can be read here but not edited. A sketch is added for
 * signals whose type begins with "rsi".
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { RSISignalIconography } from './RSISignalIconography';
import { readSignal } from './readSignal';
import { SignalPage } from './SignalPage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginBottom: 10, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    box: { paddingHorizontal: 14, paddingTop: 6, paddingBottom: 12, borderRadius: 12 },
    ground: { backgroundColor: theme.c_F8F9FB_1B1C1F },
  });

/** Lets each round wait for an indicator. */
export default function MartingaleSignalCommon() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { configure, signal } = useRouteParams<'MartingaleSignalCommon'>();
  // The hooks above have to run on each render in the same order, so this return stays below them.
  if (!signal) return null;
  // A `signal_param` of {"period":[7,14]} gives a row with the value "7" and a `param` of {
  // period: 7 }: the first value offered is both shown and sent.
  const { title, description, parameters, param } = readSignal(signal);
  const confirm = () => {
    // `type` is the service's own key for the signal, while `name` is only its title for the user.
    configure?.({ type: signal.signal_type, param, name: title });
    goBack();
  };
  return (
    <SignalPage title={title} desc={description} onConfirm={confirm}>
      {parameters.length > 0 && (
        <View>
          <Text role="heading" style={styles.title}>
            {$st('martingale_signal_parameters')}
          </Text>
          <View style={[styles.box, styles.ground]}>
            {parameters.map(({ key, label, value }) => (
              <LeftRightTextRow key={key} leftText={label} rightText={value} />
            ))}
          </View>
        </View>
      )}
      {signal.signal_type.startsWith('rsi') && (
        <View>
          <Text role="heading" style={styles.title}>
            {$st('trade_sketch_map')}
          </Text>
          <RSISignalIconography />
        </View>
      )}
    </SignalPage>
  );
}
