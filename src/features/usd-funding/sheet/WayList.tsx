/*
 * Shows the ways to move US dollars in one direction, grouped under headings by state, once the
 * channel states have loaded. waysByState decides which ways appear and in which group, and WayRow
 * draws them. A press goes through two gates, the identity check and then whenNumberKnown, and
 * what lies inside both closes the sheet and opens the way. The same two identity flags steer the
 * tips on top, the pale look of the rows and the first gate, so the three agree.
 */
import { StyleSheet, View } from 'react-native';
import { useFreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { ChannelStates, QuotaDirection } from '@/core/wallet/dollarChannels';
import { useDWKycStatus, useKycSheetLogicProxy, useSSNCallback } from '@/features/identity';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { WayRow } from './WayRow';
import { type DollarWay, waysByState } from './ways';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 12 },
    heading: { marginTop: 12, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    nothing: { paddingVertical: 24 },
  });

/** Height of about four rows. */
const LIST_HEIGHT = 320;

/**
 * There is no entry for 'open', because open ways stand without a heading. The check for 'open'
 * before the lookup is also what lets TypeScript accept HEADINGS[state].
 */
const HEADINGS = { maintenance: 'deposit_usd_under_maintenance', notForUser: 'deposit_usd_not_for_you' } as const;

interface Props {
  direction: QuotaDirection;
  ways: readonly DollarWay[];
  channels: Loads<ChannelStates>;
  onClose: () => void;
}

/**
 * Ways to deposit US dollars, or to withdraw them, grouped by state. A user who isn't verified is led to the identity
 * check.
 */
export function WayList({ direction, ways, channels, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  useFreshKycData();
  const whenNumberKnown = useSSNCallback();
  const { needKyc, isKYCReviewing, kycTips } = useDWKycStatus({
    pageName: direction,
    onKycTipsPress: whenNumberKnown,
    onTipsPressCallback: onClose,
  });
  const { kycSheetLogicProxy: whenVerified } = useKycSheetLogicProxy({
    showGuide: needKyc,
    isReviewing: isKYCReviewing,
    beforeGuide: onClose,
  });
  // The gates are nested, not run side by side: whenNumberKnown isn't called until whenVerified
  // runs its callback. If either gate holds its callback back, the sheet stays as it is and
  // way.open isn't called from here.
  const press = (way: DollarWay) =>
    whenVerified(() =>
      whenNumberKnown(() => {
        // Closing comes first because way.open may put up an alert of its own or move to another
        // page.
        onClose();
        way.open();
      }),
    );
  return (
    <View style={styles.list}>
      {needKyc && !isKYCReviewing && kycTips}
      <Loaded of={channels} height={LIST_HEIGHT}>
        {(states) => {
          const groups = waysByState(ways, states, direction);
          // waysByState drops groups without ways, so no groups means no way to show at all. Ways
          // under maintenance still make a group and don't lead here.
          if (groups.length === 0) {
            const nothing = direction === 'deposit' ? 'deposit_usd_nothing_open' : 'withdraw_usd_nothing_open';
            return <ListNotice text={$st(nothing)} style={styles.nothing} />;
          }
          return groups.map(({ state, ways: members }) => (
            <View key={state} style={styles.list}>
              {state !== 'open' && (
                <Text role="heading" style={styles.heading}>
                  {$st(HEADINGS[state])}
                </Text>
              )}
              {members.map((way) => (
                <WayRow
                  key={way.name}
                  way={way}
                  isOff={state !== 'open'}
                  isDim={isKYCReviewing}
                  onPress={() => press(way)}
                />
              ))}
            </View>
          ));
        }}
      </Loaded>
    </View>
  );
}
