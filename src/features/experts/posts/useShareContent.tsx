/*
 * Turns a post or signal into a card and opens the share page with it. The hook returns one
 * function for each of the two kinds, and both hand navigate a function instead of a finished
 * card. The card is therefore drawn only once isPrivate is known, and can be drawn again with
 * another value. Card supplies author and date for both kinds, and only the content below them
 * differs.
 */
import { StyleSheet, View } from 'react-native';
import { signedInUserId } from '@/core/account/signedInUser';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import { AppState } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CoinText, folded } from '@/features/feed';
import type { WireExpert, WireIdea, WireSignal } from '@/lib/trade/wireExperts';
import type { WireTime } from '@/lib/trade/wireRecords';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { SignalCard } from '../signals/SignalCard';
import { Attachment } from './Attachment';

/**
 * Limit for the words on a picture, where a reader can't unfold the rest.
 */
const LONGEST = 600;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10 },
    name: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: theme.accent },
    time: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    title: { marginBottom: 4, fontSize: 16, lineHeight: 22, fontWeight: '700' },
    text: { fontSize: 13, lineHeight: 19 },
  });

interface CardProps {
  author: Partial<WireExpert>;
  time: WireTime;
  /** The user who shares the picture isn't named on it. If they are the author, the author isn't named either. */
  isPrivate: boolean;
  children: React.ReactNode;
}

/** Post or signal on a picture. It has the date instead of "just now", since the picture can be looked at any time. */
function Card({ author, time, isPrivate, children }: CardProps) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // If Ann shares her own post privately, both sides are false, so her avatar and name go and only
  // the date stays. If Bob shares it privately, the ids differ and Ann is still named, because the
  // switch protects the one who shares.
  const isNamed = !isPrivate || author.user_id !== signedInUserId();
  return (
    <View>
      <View style={styles.head}>
        {isNamed && <UserAvatar url={avatarPicture(author.display_image)} size={32} />}
        <View>
          {isNamed && <Text style={styles.name}>{author.display_name}</Text>}
          <Text style={styles.time}>{dates.year_minute(Number(time))}</Text>
        </View>
      </View>
      {children}
    </View>
  );
}

function Words({ title, text }: { title?: string | null; text: string }) {
  const styles = useStyle(createStyles);
  // If folded gives the text back unchanged, it is shown as it is. Otherwise it has been
  // shortened, and " …" tells the reader that more follows.
  const start = folded(text, LONGEST);
  return (
    <>
      {title ? <CoinText disabled numberOfLines={2} text={title} style={styles.title} /> : null}
      <CoinText disabled text={start === text ? text : `${start} …`} style={styles.text} />
    </>
  );
}

/** Shares an expert's post or signal as a picture. */
export function useShareContent() {
  const $st = useStr();
  // The name is the title of a post, or a general translated text if the title is missing or
  // empty. Signals have no title here and use a general text too.
  const open = (botName: string, card: (isPrivate: boolean) => React.ReactElement) =>
    navigate('Share', { data: { botName, card, newProfitItems: [{ title: '', value: '' }] } });
  return {
    idea: (idea: WireIdea) =>
      open(idea.title || $st('expert_post'), (isPrivate) => (
        <Card author={idea.kol_data} time={idea.create_time} isPrivate={isPrivate}>
          <Words title={idea.title} text={idea.content} />
          <Attachment isPicture idea={idea} />
        </Card>
      )),
    signal: (signal: WireSignal) => {
      // Read from the store when the user shares, not through a hook: this runs in a callback,
      // where hooks can't be called, and it gets the list as it is at that moment.
      const { publisherList } = AppState.getState().tradeFollow;
      // An author who isn't in the list becomes an empty record. The card is then still drawn with
      // its date, but has no name to show.
      const author = publisherList.find(({ user_id }) => user_id === signal.user_id) ?? {};
      // An empty note counts as missing, so the closing note takes its place. If both are empty,
      // the card shows the signal without words.
      const note = signal.note || signal.close_note;
      open($st('expert_bot'), (isPrivate) => (
        <Card author={author} time={signal.signal_time} isPrivate={isPrivate}>
          {note ? <Words text={note} /> : null}
          <SignalCard isPicture signal={signal} />
        </Card>
      ));
    },
  };
}
