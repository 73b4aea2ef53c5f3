/*
 * Offers an activity from the app's configuration to users who look at their fees. The configured
 * value is first read into a known shape, then the hook decides whether there is anything to
 * offer. Opening it shows a sheet with a card for each action whose display rule matches, and a
 * card's button closes the sheet before it leads on.
 */
import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { useAccountInfo } from '@/core/account/useAccount';
import { useAppConfig } from '@/core/config/configFiles';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { fastReport } from '@/core/reports/fastReport';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { anything, flag, listOf, mapOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { PButton } from '@/ui/buttons/PButton';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { vipIds } from '../testIds';

/**
 * The names after the fields, here 'sheet', 'title' and 'btn', mark what must be present: the code
 * below uses these without a check. Other fields can be absent, so report, actions and route are
 * checked or given a fallback.
 */
const readActivity = recordOf(
  {
    title: text,
    enabled: flag,
    report: mapOf(anything),
    sheet: recordOf({
      title: text,
      cover: text,
      actions: listOf(
        recordOf(
          { title: text, btn: text, requireLogin: flag, route: readAppRoute, displayRule: anything },
          'title',
          'btn',
        ),
      ),
    }),
  },
  'sheet',
);
type Activity = ReadBy<typeof readActivity>;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 12 },
    cover: { height: 117, borderRadius: 12, backgroundColor: theme.primarySub },
    card: {
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    button: { width: 'auto', minWidth: 90, height: 36, paddingHorizontal: 14 },
  });

/**
 * Cards are keyed by title, so the titles within a sheet should differ. Their test ids count only
 * the cards shown: if the first of three actions is filtered out, the second gets place 0.
 */
function FeeActivity({ activity, close }: { activity: Activity; close: () => void }) {
  const styles = useStyle(createStyles);
  const matches = useDisplayRulesMatcher();
  const { userId } = useAccountInfo();
  const { report, sheet } = activity;
  // Reports when the sheet's content appears, not when the offer's button does, and again if the
  // report object changes.
  useEffect(() => fastReport(report ?? {}), [report]);
  return (
    <View style={styles.body}>
      {sheet.cover && <Image source={{ uri: sheet.cover }} resizeMode="stretch" style={styles.cover} />}
      {sheet.actions
        ?.filter(({ displayRule }) => matches(displayRule))
        .map(({ title, btn, requireLogin, route }, place) => (
          <View key={title} style={styles.card}>
            <Text style={styles.title}>{title}</Text>
            <PButton
              type="primary"
              text={btn}
              style={styles.button}
              testID={vipIds.activityAction(place)}
              onPress={() => {
                close();
                // A user who isn't signed in goes to the sign-in instead of the route, which isn't
                // opened from here afterwards. An action without a route only closes the sheet.
                if (requireLogin && !userId) gotoSignInOrSignUp(undefined, { params: { lastScreen: 'bot' } });
                else if (route) openAppRoute(route);
              }}
            />
          </View>
        ))}
    </View>
  );
}

/**
 * An offer for users who want lower fees, from the app's configuration: its title, and a function that opens it. Mostly
 * there is none.
 */
export function useFeeActivity(): { title: string; open: () => void } | undefined {
  const sheets = useSheetWithUI();
  const activity = readActivity(useAppConfig(({ appGuide }) => appGuide?.feeActivity));
  // Uses || rather than ??, so that an empty title also falls back to the sheet's own.
  const title = activity?.title || activity?.sheet.title;
  if (!activity?.enabled || !title) return undefined;
  return {
    title,
    // The sheet prefers its own title and falls back to the offer's, the reverse of the button's
    // choice.
    open: () =>
      sheets.open({
        title: activity.sheet.title || title,
        getContent: ({ onClose }) => <FeeActivity activity={activity} close={onClose} />,
        onClose: ({ onClose }) => onClose(),
      }),
  };
}
