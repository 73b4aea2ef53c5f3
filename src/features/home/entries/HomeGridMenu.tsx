/*
 * Draws the row of entries on the home page and opens what a pressed entry stands for. The list
 * comes from homeEntries, which picks the last entry by the user's version. A press goes from
 * MenuItem to `open`, which sends guests to the sign-in where the entry needs it and otherwise
 * shows a sheet or a route. Apart from that, each item keeps its own "New" mark, whose removal is
 * remembered in local storage.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGotoSignInOrSignUp, useUserVersion } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import { MainTabRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useSendReceiveSheet } from '@/features/transfers';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { useLatest } from '@/lib/common/streamHooks';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { homeIds } from '../testIds';
import { type HomeEntry, homeEntries } from './homeEntries';
import { createTagStyles, NewTag } from './NewTag';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 16, marginBottom: 10, paddingHorizontal: 4, flexDirection: 'row' },
    entry: { flex: 1, alignItems: 'center', gap: 6 },
    picture: {
      width: 44,
      height: 44,
      borderRadius: 14,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    title: { fontSize: 12, lineHeight: 16, fontWeight: '500', textAlign: 'center', color: theme.accent },
  });

/**
 * The version is part of the key: for Earn it ends in "_Earn_20240812". With another version the
 * key has no stored value yet, so the mark returns without any clearing of the old one.
 */
const keyOf = ({ name, newTagVersion }: HomeEntry): string =>
  `${LocalStorageKey.KEY_HOME_TOP_ENTRANCES_NEW_TAG}_${name}_${newTagVersion}`;

/** Whether an entry is still marked as new, and how to take the mark away. */
function useNewTag(entry: HomeEntry): [isNew: boolean, markUsed: () => void] {
  const key = keyOf(entry);
  // `useMemo` keeps one stream per key, so that a render doesn't start another read.
  const stored = useLatest(
    useMemo(() => LocalStorageManager.get(key, '0'), [key]),
    key,
  );
  // Holds the key that was used rather than a boolean, so a use under one key doesn't hide the
  // mark of another.
  const [used, setUsed] = useState<string>();
  const markUsed = () => {
    // The state hides the mark at once, without waiting for storage; the stored '1' keeps it
    // hidden after a restart.
    setUsed(key);
    void LocalStorageManager.set(key, '1');
  };
  // While `stored` is undefined the answer isn't there yet, and the mark stays away so that it
  // doesn't flash up on an entry already used. A key that was never written yields the default
  // '0', which counts as new.
  return [entry.newTagVersion !== undefined && used !== key && stored !== undefined && stored !== '1', markUsed];
}

interface Props {
  entry: HomeEntry;
  /** Whether the user has ever deposited. Until then, the mark "New" stays even after a press. */
  hadDeposit: boolean;
  onPress: () => void;
}

function MenuItem({ entry, hadDeposit, onPress }: Props) {
  const styles = useStyle(createStyles);
  // The "0 Fee" mark shares the styles of NewTag and so sits in the same place over the picture.
  // An entry that had both marks would show one on top of the other.
  const tag = useStyle(createTagStyles);
  const theme = useTheme();
  const $st = useStr();
  const isFocused = usePageFocused();
  const [isNew, markUsed] = useNewTag(entry);
  const press = () => {
    onPress();
    if (isNew && hadDeposit) markUsed();
  };
  return (
    <TouchableOpacity testID={homeIds.entry(entry.name)} style={styles.entry} onPress={press}>
      <View style={styles.picture}>
        <Icon name={entry.icon} size={22} color={theme.primary} />
        {isNew && <NewTag isActive={isFocused} />}
        {entry.isFree && (
          <View style={tag.tag}>
            <Text style={tag.text}>0 Fee</Text>
          </View>
        )}
      </View>
      <Text style={styles.title}>{$st(entry.title)}</Text>
    </TouchableOpacity>
  );
}

/** Row of buttons for buying, depositing, sending and earning. */
export function HomeGridMenu({ hadDeposit }: { hadDeposit: boolean }) {
  const styles = useStyle(createStyles);
  const { isV1 } = useUserVersion();
  const isSignedIn = useAppSelector(({ accountInfo }) => Boolean(accountInfo.userId));
  const goToSignIn = useGotoSignInOrSignUp();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet('home');
  const { showSendReceiveSheet } = useSendReceiveSheet('home');
  // The sign-in check comes before `opens` is looked at, so a guest who presses Deposit never sees
  // the sheet. The return page is `wayOn` if given, as for Earn, and else the home tab. Once both
  // sheet names are ruled out, `opens` can only be a route.
  const open = ({ name, needsSignIn, wayOn, opens }: HomeEntry) => {
    if (needsSignIn && !isSignedIn) {
      goToSignIn({ params: { lastScreen: `home_entry_${name}`, backRouterName: wayOn ?? MainTabRouterName.ZORVIK } });
    } else if (opens === 'deposit') showDepositWithdrawSheet();
    else if (opens === 'sendReceive') showSendReceiveSheet();
    else openAppRoute(opens);
  };
  return (
    <View style={styles.row}>
      {homeEntries(isV1).map((entry) => (
        <MenuItem key={entry.name} entry={entry} hadDeposit={hadDeposit} onPress={() => open(entry)} />
      ))}
    </View>
  );
}
