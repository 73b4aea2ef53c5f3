/*
 * Lays out the bank details for a wire as one scrolling page: notices from the bank's data, three
 * numbered step cards and a footer with the closing button and help. wireLines turns the bank and
 * the user's account id into lines, and BankItem draws them inside the first card. The footer
 * reports that the user has finished and moves on to the success page; nothing here checks that a
 * wire was sent.
 */
import { Fragment, useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { webPage } from '@/core/host/HostConfig';
import { keyFrom } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { SUPPORT_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { WireDepositBank } from '@/lib/trade/api/dollarCalls';
import { openURL } from '@/platform/openURL';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { MarkedText } from '@/ui/text/MarkedText';
import { Text } from '@/ui/text/Text';
import { screens } from '../lazyScreens';
import { wireIds } from '../testIds';
import { BankItem } from './BankItem';
import { Step, StepCard } from './StepCard';
import { wireLines } from './wireLines';

/**
 * The column fills narrow screens and stops at 480: on a screen 800 wide it leaves 160 free on
 * either side.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    scene: { gap: 16, paddingHorizontal: 20, paddingTop: 12, width: '100%', maxWidth: 480, alignSelf: 'center' },
    card: { backgroundColor: theme.card },
    notices: { gap: 8, padding: 16, borderRadius: 16, backgroundColor: theme.primarySub },
    heading: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    notice: { fontSize: 13, lineHeight: 19, color: theme.accent },
    foot: { gap: 12, alignItems: 'center' },
    help: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: theme.accentSub },
    mark: { fontWeight: '700', color: theme.primary },
  });

const GUIDE = '/blog/how-to-deposit-usd-via-wire-transfer/';
/** A notice of this form is the name of one of the app's texts. */
const NAME = /^[\w:]+$/;

/**
 * Tips can be names of the app's texts or ready text, told apart by NAME. 'some_tip_1' matches and
 * is translated, while 'Use your own account.' has spaces and a full stop and is shown as it is. A
 * single plain word matches too and is looked up as a name. The tip itself serves as the key, so
 * tips have to differ from one another.
 */
function BankSceneHeader({ remoteTips = [] }: { remoteTips?: readonly string[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A missing list defaults to an empty one, and an empty one draws nothing, so the heading never
  // stands without notices.
  if (remoteTips.length === 0) return null;
  return (
    <View style={styles.notices}>
      <Text role="heading" style={styles.heading}>
        {$st('deposit_wire_important')}
      </Text>
      {remoteTips.map((tip) => (
        <MarkedText key={tip} text={NAME.test(tip) ? $st(keyFrom(tip)) : tip} style={styles.notice} />
      ))}
    </View>
  );
}

function BankSceneFooter() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Starts loading the success page while the user is still reading, so that it can be ready when
  // the button is pressed. The empty dependency list keeps this to the time when the footer
  // mounts.
  useEffect(() => screens[MainRouterName.DepositUSDSuccess].preload(), []);
  // Takes the user's word that the wire is on its way. The report isn't awaited, so a slow one
  // doesn't delay the next page.
  const finish = () => {
    void ReportManager.report(AppReportEventName.deposit_fiat_submit, { channel: 'wire' });
    navigate(MainRouterName.DepositUSDSuccess);
  };
  return (
    <View style={styles.foot}>
      <PButton
        block
        type="primary"
        text={$st('deposit_wire_i_have_completed')}
        testID={wireIds.sent}
        onPress={finish}
      />
      <TouchableOpacity accessibilityRole="link" hitSlop={6} onPress={() => openURL(webPage(GUIDE))}>
        <MarkedText text={$st('deposit_wire_read_tutorial')} style={styles.help} markStyle={styles.mark} />
      </TouchableOpacity>
      <MarkedText
        text={$st('deposit_wire_read_email', { email: SUPPORT_EMAIL })}
        style={styles.help}
        markStyle={styles.mark}
      />
    </View>
  );
}

interface Props {
  bank: WireDepositBank;
  /** The user's own reference. */
  accountId: string;
}

/** Bank details for a wire, with the steps that the user takes at their bank. */
export function BankScene({ bank, accountId }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The space at the end grows with the device's bottom inset: an inset of 34 gives 58, and none
  // gives 24.
  const { bottom } = useSafeAreaInsets();
  // The divider goes before every line but the first, so four lines get three dividers and none at
  // the edges. The Fragment carries the key because a divider and its line are siblings without a
  // shared View. Steps 2 and 3 are plain text; the details that the user copies all stand under
  // step 1.
  return (
    <ScrollView contentContainerStyle={[styles.scene, { paddingBottom: bottom + 24 }]}>
      <BankSceneHeader remoteTips={bank.deposit_tips} />
      <StepCard style={styles.card}>
        <Step num={1} text={$st('deposit_wire_bank_step_1')} />
        {wireLines(bank, accountId).map((line, position) => (
          <Fragment key={line.name}>
            {position > 0 && <HairLineDivider />}
            <BankItem line={line} />
          </Fragment>
        ))}
      </StepCard>
      <StepCard style={styles.card}>
        <Step num={2} text={$st('deposit_wire_bank_step_2')} />
      </StepCard>
      <StepCard style={styles.card}>
        <Step num={3} text={$st('deposit_wire_bank_step_3')} />
      </StepCard>
      <BankSceneFooter />
    </ScrollView>
  );
}
