/*
 * Shows the offer of the trial fund: a coin picture, the amount, numbered steps and a button that
 * applies. The page keeps no state of its own, as `useApplication` supplies two flags and the
 * function behind the button. A press goes straight into that hook, which decides whether the user
 * must sign in or verify first, and which also opens the next page or alert.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { LoadingOverlay } from '@/ui/loading/LoadingOverlay';
import { Text } from '@/ui/text/Text';
import { trialFundIds } from './testIds';
import { useApplication } from './useApplication';

/**
 * Takes the theme because the colors depend on it. The picture's radius of 66 is half of its side
 * of 132, which makes it a circle, so these numbers have to change together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { alignItems: 'stretch' },
    picture: {
      alignSelf: 'center',
      width: 132,
      height: 132,
      marginVertical: 24,
      borderRadius: 66,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    value: { fontSize: 40, lineHeight: 48, fontWeight: '700', textAlign: 'center', color: theme.primary },
    unit: { fontWeight: '400' },
    free: { marginTop: 4, fontSize: 17, lineHeight: 24, textAlign: 'center', color: theme.accent },
    highlight: { fontWeight: '700', color: theme.primary },
    card: { marginTop: 28, padding: 18, gap: 12, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    step: { flexDirection: 'row', gap: 12 },
    number: { width: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.primary },
    text: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    note: { paddingTop: 12, borderTopWidth: 1, borderColor: theme.divider, fontSize: 13, color: theme.accentSub },
    button: { marginTop: 28, marginBottom: 32 },
  });

/**
 * Message keys in the order in which the steps are shown. The number before a step is its index
 * plus one, so the first key gets 1, and moving a key renumbers the list. `as const` keeps the
 * keys literal instead of widening them to `string`.
 */
const STEPS = ['get_trial_fund_method1', 'get_trial_fund_method2', 'get_trial_fund_method3'] as const;

/** Page on which users apply for a little bitcoin to try a bot with. */
export default function TrialFundScreen() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // `isLoading` shows the overlay while the status is fetched; `isBusy` only puts the button into
  // its loading state, and stays true as long as an application is undecided.
  const { isLoading, isBusy, apply } = useApplication();
  return (
    <FormPage header={<NavigationHeader title={$st('trial_fund_page')} />} bodyStyle={styles.body}>
      <View style={styles.picture}>
        <IconCoinMarket target="BTC" size={72} />
      </View>
      <Text style={styles.value}>
        {$st('trial_fund_value')} <Text style={styles.unit}>{$st('trial_fund_bitcoin')}</Text>
      </Text>
      <Text style={styles.free}>
        {$st('get_trial_fund')} <Text style={styles.highlight}>{$st('for_free')}</Text>
      </Text>
      <View style={styles.card}>
        <Text style={styles.title}>{$st('use_trial_fund')}</Text>
        {STEPS.map((step, index) => (
          <View key={step} style={styles.step}>
            <Text style={styles.number}>{index + 1}</Text>
            <Text style={styles.text}>{$st(step)}</Text>
          </View>
        ))}
        <Text style={styles.note}>{$st('trial_fund_desc')}</Text>
      </View>
      <PButton
        type="primary"
        block
        testID={trialFundIds.apply}
        text={$st('get_trial_fund')}
        loading={isBusy}
        style={styles.button}
        onPress={apply}
      />
      <LoadingOverlay visible={isLoading} />
    </FormPage>
  );
}
