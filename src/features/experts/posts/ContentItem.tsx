import { SignalStatus, type WireContent, type WireIdea } from '@/lib/trade/wireExperts';
import { SignalItem } from '../signals/SignalItem';
import { isSignal } from '../signals/signals';
import { IdeaItem } from './IdeaItem';

interface Props {
  item: WireContent;
  /**
   * A later signal says that the bot has stopped. This signal may still say that the bot runs, if it was read before.
   */
  hasEnded?: boolean;
  /** Shows a button beside a post that follows its author. */
  canFollow?: boolean;
  onOpen?: () => void;
}

export function ContentItem({ item, hasEnded = false, canFollow, onOpen }: Props) {
  if (!isSignal(item)) return <IdeaItem idea={item.result as WireIdea} canFollow={canFollow} onOpen={onOpen} />;
  const signal = hasEnded ? { ...item.result, status: SignalStatus.closed } : item.result;
  return <SignalItem signal={signal} onOpen={onOpen} />;
}
