import { useSyncExternalStore } from 'react';
import type { Observable } from 'rxjs';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { feedErrorText } from '../feedErrorText';
import { written } from '../posts/ownChanges';
import { Likes } from './Likes';

const likes = new Likes();

export interface Likeable {
  /** Of its kind, such as "post 12". */
  key: string;
  isLiked: boolean;
  count: number;
  send: (isLiked: boolean) => Observable<unknown>;
  /** Hears of every press, whatever becomes of it. */
  onPress?: (isLiked: boolean) => void;
}

/** The signed-in user's like of something, with the number of all likes. */
export function useLike({ key, isLiked: asRead, count, send, onPress }: Likeable) {
  const $st = useStr();
  const goToSignIn = useGotoSignInOrSignUp();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const name = `${userId} ${key}`;
  const wished = useSyncExternalStore(likes.subscribe, () => likes.of(name));
  const isLiked = wished ?? asRead;
  const onRefused = (failure: unknown) => {
    toast(feedErrorText(failure, $st));
    if (isOutcomeUnknown(failure)) written.next();
  };
  return {
    isLiked,
    // The number that was read has the user's own like in it as it was then.
    likeCount: Math.max(0, count - Number(asRead) + Number(isLiked)),
    onPressLike: () => {
      onPress?.(!isLiked);
      if (userId === undefined) goToSignIn();
      else likes.toggle(name, asRead, { send, onRefused });
    },
  };
}
