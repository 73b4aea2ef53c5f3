/*
 * Lets the user pick one figure and share it as a picture, with a link if there is one. `Pictures`
 * keeps the chosen figure and the wish for privacy, and gives both to the previews and to a second
 * `Poster` in full size below the screen. `ShareActions` holds the ref of that second one, so what
 * is saved or sent comes from there and not from the scaled previews. Swiping and the row of names
 * end in the same `choices`, which keeps them in step.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { report } from '@/core/reports/analytics';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TitledPage } from '@/ui/layout/TitledPage';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { outOfReach } from '@/ui/tabs/outOfReach';
import { Text } from '@/ui/text/Text';
import { ShareActions } from './parts/ShareActions';
import { ShareCards } from './parts/ShareCards';
import { ShareChoices } from './parts/ShareChoices';
import { Poster } from './poster/Poster';
import { POSTER } from './poster/size';
import type { ShareData } from './ShareData';
import { sharingIds } from './testIds';
import { useShareAddress } from './useShareAddress';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    withName: { paddingTop: 14, paddingBottom: 8, paddingHorizontal: 24 },
    notice: {
      paddingTop: 10,
      paddingHorizontal: 24,
      fontSize: 12,
      lineHeight: 17,
      textAlign: 'center',
      color: theme.errorText,
    },
    /**
     * Place of the full-size picture, below the visible screen: beside the page, a wide window would show it. The picture
     * to share is taken there, so that its size doesn't depend on the phone.
     */
    original: { position: 'absolute', top: '100%', left: 0, alignItems: 'flex-start', ...POSTER },
  });

function Pictures({ data }: { data: ShareData }) {
  // Mounted only once there is data, so the choice of figure and the privacy switch start anew if
  // the data goes away and comes back.
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { nickname } = useAccountInfo();
  // The chosen figure is known by its name, since figures can change places while prices move.
  const [chosen, choose] = useState<string>();
  // The name is shown at first; the switch displays the opposite of this value, so turning it off
  // makes the picture private.
  const [isPrivate, setPrivate] = useState(false);
  const original = useRef<ViewInstance>(null);
  const { address, link, code, retry } = useShareAddress(data);
  const items = data.newProfitItems;
  // `findIndex` gives -1 before the first choice, and also when the chosen figure has left the
  // list; both fall back to the first. If the second of three titles is chosen and then moves to
  // the end, `current` goes from 1 to 2 and the same figure stays chosen.
  const current = Math.max(
    items.findIndex(({ title }) => title === chosen),
    0,
  );
  // Undefined for an empty list, in which case no original is drawn and the picture doesn't count
  // as ready.
  const item = items[current];
  // Shared by previews and original, so that the picture that is sent can't differ from the one on
  // the screen.
  const owner = { data, address, code, isPrivate };
  const choices = {
    items,
    current,
    // Called for swipes and for the buttons alike, so both are reported under the one event.
    onChoose: (position: number) => {
      report('share_Swipetoswitch');
      choose(items[position]?.title);
    },
  };
  return (
    <>
      <ShareCards {...choices}>{(each) => <Poster {...owner} item={each} />}</ShareCards>
      {items.length > 1 && <ShareChoices {...choices} />}
      {!!nickname && !item?.picture && (
        <SettingItemRow
          useSwitch
          testID={sharingIds.withName}
          text={$st('share_with_name')}
          switchValue={!isPrivate}
          onPress={(isShown) => setPrivate(!isShown)}
          style={styles.withName}
        />
      )}
      {retry && (
        <TouchableOpacity testID={sharingIds.retry} onPress={retry}>
          <Text style={styles.notice}>{$st('share_link_missing')}</Text>
        </TouchableOpacity>
      )}
      <ShareActions
        view={original}
        name={data.botName}
        orderId={data.orderId}
        isReady={address !== undefined && item !== undefined && item.value !== UNKNOWN_FIGURE}
        hasLink={data.link !== undefined}
        link={link}
      />
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.original} {...outOfReach}>
        <View ref={original} collapsable={false}>
          {item && <Poster {...owner} item={item} />}
        </View>
      </View>
    </>
  );
}

/**
 * Page that makes pictures and a link of `data`, which may change while the page is open. Without data, the page waits
 * for it.
 */
export default function SharePage({ data }: { data: ShareData | undefined }) {
  const $st = useStr();
  // The empty list of dependencies reports the opening of the page, not each change of `data`.
  useEffect(() => report('app_share_click'), []);
  return (
    <TitledPage title={$st('order_share_sheet_title')}>{data ? <Pictures data={data} /> : <LoadingView />}</TitledPage>
  );
}
