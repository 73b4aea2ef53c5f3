/*
 * Shows the gain by each method for the configured year and has the report of the chosen method
 * sent by email. Data passes down in steps: the configuration gives the year, the year gives the
 * figures, and `Report` holds the chosen method, which the cards and the sending part share. A
 * year without sales still arrives as figures, so the page is shown with sending disabled.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountData, useApiKey } from '@/core/account/useAccount';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEmailBindSheet } from '@/features/security';
import { useAnswer } from '@/lib/common/streamHooks';
import { PButton } from '@/ui/buttons/PButton';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { DarkPage } from '../parts/DarkPage';
import { MethodCard } from '../parts/MethodCard';
import { sendReport } from '../sendReport';
import { TAX_METHODS, type TaxFigures, type TaxMethod, taxCalls } from '../taxCalls';
import { taxIds } from '../testIds';
import { useTaxes } from '../useTaxes';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    second: { marginTop: 28 },
    small: { marginTop: 12, fontSize: 12, lineHeight: 18, color: theme.accentSub },
    email: { marginTop: 12, padding: 14, borderRadius: 12, backgroundColor: theme.card },
    emailText: { fontSize: 15, lineHeight: 21, color: theme.accent },
    send: { marginTop: 24 },
  });

/**
 * `isEmpty` goes before the email: for an empty 2024 the button is disabled and names that year,
 * whether or not there is an address. Otherwise the address decides both the button's text and
 * what a press does.
 */
function SendPart({ year, method, isEmpty }: { year: number; method: TaxMethod; isEmpty: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [email] = useAccountData();
  const askForEmail = useEmailBindSheet('taxReport');
  // Each sending request produces another email, so the press goes through `run`, and the button
  // shows that it is loading while `isBusy` is set. Failures of the request are told to the user
  // inside `sendReport`.
  const [isBusy, run] = useOneAttempt();
  const text = email ? $st('taxes_send') : $st('taxes_add_email');
  return (
    <View style={styles.second}>
      <Text style={styles.title}>{`2. ${$st('taxes_send_email')}`}</Text>
      <View style={styles.email}>
        <Text style={styles.emailText} testID={taxIds.email}>
          {email || $st('taxes_no_email')}
        </Text>
      </View>
      <Text style={styles.small}>{$st('taxes_attachments_includes', { year: String(year) })}</Text>
      <PButton
        block
        type="primary"
        testID={taxIds.send}
        style={styles.send}
        disabled={isEmpty}
        loading={isBusy}
        text={isEmpty ? $st('emptyTaxes', { year: String(year) }) : text}
        onPress={() => (email ? run(() => sendReport(year, method, email)) : askForEmail())}
      />
    </View>
  );
}

function Report({ year, figures }: { year: number; figures: TaxFigures }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isShown = useShowsBalances();
  // Kept here, above both parts, so that the card marked as chosen is also the method that gets
  // sent. It starts with "hifo", so a method is set before the user touches a card.
  const [method, choose] = useState<TaxMethod>('hifo');
  // The range is the whole calendar year: for 2024 it reads 1/1/2024 - 12/31/2024.
  return (
    <>
      <View style={styles.head}>
        <Text style={styles.title}>{`1. ${$st('calculation_methods')}`}</Text>
        <Text style={styles.small}>{`1/1/${year} - 12/31/${year}`}</Text>
      </View>
      <View role="radiogroup" aria-label={$st('calculation_methods')}>
        {TAX_METHODS.map((each) => (
          <MethodCard
            key={each}
            method={each}
            year={year}
            gain={figures[each]}
            isShown={isShown}
            isChosen={each === method}
            onChoose={choose}
          />
        ))}
      </View>
      <Text style={styles.small}>{$st('taxes_elsewhere')}</Text>
      <Text style={styles.small}>{$st('taxes_pnl_tips')}</Text>
      <SendPart year={year} method={method} isEmpty={figures.isEmpty} />
    </>
  );
}

function ReportOfYear({ year }: { year: number }) {
  // The name of the question holds both the account's key and the year, so a change of either asks
  // for other figures. `taxCalls.figures` turns the service's answer that there are none into
  // zeros with `isEmpty`, so that case is not a failure here.
  const figures = useAnswer(`${useApiKey()?.key_id} ${year}`, () => taxCalls.figures(year));
  return <Loaded of={figures}>{(known) => <Report year={year} figures={known} />}</Loaded>;
}

/** Page with the year's profit or loss by both methods. It sends the report by email. */
export default function TaxesReportPage() {
  const $st = useStr();
  const taxes = useTaxes();
  return (
    <DarkPage title={$st('taxes_title')}>
      <Loaded of={taxes}>{({ taxesYear }) => <ReportOfYear year={taxesYear} />}</Loaded>
    </DarkPage>
  );
}
