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
  /** Kind and id of what is liked, such as "post 12". */
  key: string;
  isLiked?: boolean;
  count?: number;
  send: (isLiked: boolean) => Observable<unknown>;
  /** Called at every press, even if the like is refused later. */
  onPress?: (isLiked: boolean) => void;
}

/** Whether the signed-in user likes something, and the number of all likes. */
export function useLike({ key, isLiked: asRead = false, count = 0, send, onPress }: Likeable) {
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
    // `count` contains the user's own like as it was when the record was read.
    likeCount: Math.max(0, count - Number(asRead) + Number(isLiked)),
    onPressLike: () => {
      onPress?.(!isLiked);
      if (userId === undefined) goToSignIn();
      else likes.toggle(name, asRead, { send, onRefused });
    },
  };
}
