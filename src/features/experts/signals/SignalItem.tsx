/*
 * Wraps the signal card in the common row for contents, adding the author, a sentence on what
 * happened, the expert's note and the actions below. The author's name and picture come from the
 * store by user id, while the rest is read from the signal itself. The copy menu and the text
 * appear together or not at all, as both depend on the note.
 */
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { copyEntry, FeedMenu, FoldText } from '@/features/feed';
import { SignalStatus, type WireSignal } from '@/lib/trade/wireExperts';
import { ContentActions } from '../posts/ContentActions';
import { ContentRow } from '../posts/ContentRow';
import { useShareContent } from '../posts/useShareContent';
import { expertIds } from '../testIds';
import { SignalCard } from './SignalCard';

interface Props {
  signal: WireSignal;
  /** Opens the whole signal. Absent where the whole signal is shown already. */
  onOpen?: () => void;
}

/** Signal that an expert's bot has started or stopped. */
export function SignalItem({ signal, onOpen }: Props) {
  const $st = useStr();
  const share = useShareContent();
  const { signal_id: id, user_id: userId, action, status, note, close_note: closeNote } = signal;
  const author = useTradePublisher(userId);
  // The first note wins even on a signal of a stop; the closing note shows only if the first is
  // empty.
  const text = note || closeNote;
  const isEnd = action === SignalStatus.closed;
  const fact = $st(isEnd ? 'expert_stopped_bot' : 'expert_started_bot');
  // True only for a start whose bot has stopped since. With action open and status closed, the
  // fact gets a second part after the dot; a signal of a stop already says so.
  const hasStopped = !isEnd && status !== SignalStatus.open;
  return (
    <ContentRow
      testID={expertIds.signal(id)}
      author={{ user_id: userId, display_name: author?.display_name ?? '', display_image: author?.display_image }}
      time={signal.signal_time}
      fact={hasStopped ? `${fact} · ${$st('signal_timeline_closed_order')}` : fact}
      menu={text ? <FeedMenu testID={expertIds.menu(id)} entries={[copyEntry(text, $st)]} /> : undefined}
      onOpen={onOpen}
    >
      {text ? <FoldText text={text} /> : null}
      <SignalCard signal={signal} />
      <ContentActions id={id} onShare={() => share.signal(signal)} />
    </ContentRow>
  );
}
