import { useState } from 'react';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useAvatarNickNameSheet } from '@/features/settings';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { feedErrorText } from '../feedErrorText';
import { PhotoUploadType, usePhotos } from '../pictures/usePhotos';
import { written } from '../posts/ownChanges';
import { Attempt, type Entry, type PublishedEntry } from './Attempt';

export interface NewText {
  title: string;
  content: string;
  /** Names of the uploaded photos. */
  images: readonly string[];
}

export interface PublishOptions {
  longest: { title: number; content: number };
  mostPhotos: number;
  /** Allows a post without text, if it has something else to show, such as an attached bot. */
  mayBeEmpty?: boolean;
  publish: (text: NewText) => Observable<unknown>;
  /** What else than its text and pictures tells the post from others. */
  marks: Pick<Entry, 'action' | 'bot'>;
  /** Reads the user's newest posts: after a lost answer, only they tell whether the post has arrived. */
  readNewest: () => Observable<readonly PublishedEntry[]>;
}

export const lengthOf = (text: string): number => [...text].length;

/** The post that the user is writing. All of it stays until it is published. */
export function usePublishForm({
  longest,
  mostPhotos,
  mayBeEmpty = false,
  publish,
  marks,
  readNewest,
}: PublishOptions) {
  const $st = useStr();
  const hasName = useAvatarNickNameSheet();
  const [title, setTitle] = useState('');
  const [content, setContent] = useState('');
  const [isPublished, setPublished] = useState(false);
  const [attempt] = useState(() => new Attempt());
  const photos = usePhotos(mostPhotos);
  const [isBusy, run] = useOneAttempt();
  const isEmpty = !title.trim() && !content.trim() && photos.photos.length === 0;

  /** Text that says why the post can't be sent yet; nothing if it can. */
  const trouble = (): string | undefined => {
    if (lengthOf(title) > longest.title) return $st('copy_post_publish_title_length_tip', { maxlength: longest.title });
    if (lengthOf(content) > longest.content) return $st('copy_post_publish_length_tip', { maxlength: longest.content });
    if (photos.photos.some(({ uploadType }) => uploadType !== PhotoUploadType.success)) {
      return $st('copy_post_publish_photo_tip');
    }
    return isEmpty && !mayBeEmpty ? $st('feed_detail_comment_length_null_error') : undefined;
  };

  const send = async () => {
    const images = photos.photos.flatMap(({ url }) => url ?? []);
    const text = { title: title.trim(), content: content.trimEnd(), images };
    const entry = { ...text, pictures: images.length, ...marks };
    try {
      await firstValueFrom(ProgressHud.during(defer(() => attempt.send(entry, publish(text), readNewest()))));
    } catch (failure) {
      toast(isOutcomeUnknown(failure) ? $st('feed_publish_lost') : feedErrorText(failure, $st));
      return;
    }
    written.next();
    toast($st('feed_detail_comment_success'));
    setPublished(true);
  };

  return {
    title,
    setTitle,
    content,
    setContent,
    photos,
    isEmpty,
    isBusy,
    /** The post is published, so the page can close. */
    isPublished,
    submit: () => {
      const told = trouble();
      if (told) toast(told);
      else if (hasName($st('copy_post_avatar_nickname_tips'))) run(send);
    },
  };
}
