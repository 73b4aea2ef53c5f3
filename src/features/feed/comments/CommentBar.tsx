/*
 * Draws the field in which a comment is written, with a send button, a line that names the
 * answered comment and a counter near the length limit. Text, answered comment and sending live in
 * `useCommentDraft`; this component only shows them and passes input on. Taps on a row's answer
 * button come in through `replies`, set the answered comment and focus the field. Each focus is
 * checked for sign-in and balance, and lists that were read are passed to the draft so that it can
 * recognise a comment that has already arrived.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { useApiKey, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useHasBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { LONGEST_TEXT, type WireComment } from '@/lib/trade/wireFeed';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TextInput, type TextInputRef } from '@/ui/inputs/TextInput';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { lengthOf } from '../publish/usePublishForm';
import { feedIds } from '../testIds';
import { useCommentDraft } from './useCommentDraft';

/**
 * The counter shows once fewer than this many characters are left, so from 9 left on. It changes
 * colour only beyond the limit: at exactly the limit the comment can still be sent.
 */
const NEAR = 10;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: {
      paddingHorizontal: 12,
      paddingTop: 8,
      gap: 6,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.bg,
    },
    answered: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
    answeredText: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
    field: {
      flex: 1,
      minHeight: 40,
      maxHeight: 107,
      paddingVertical: 10,
      paddingHorizontal: 14,
      borderRadius: 20,
      fontSize: 14,
      lineHeight: 20,
      backgroundColor: theme.bgSub,
    },
    side: { alignItems: 'center', gap: 4 },
    count: { fontSize: 11, lineHeight: 14, color: theme.accentSub },
    over: { color: theme.errorText },
  });

interface Props {
  /**
   * Together with the user it names the stored draft, so each post keeps its own unfinished text.
   */
  feedId: string;
  /** Comments that were read. One of them can be a comment that the user has just sent, but whose answer was lost. */
  comments: readonly WireComment[];
  /** Comments that the user wants to answer instead of the post. */
  replies: Observable<WireComment>;
  /** Called after each sent comment. If its answer was lost, the comment is only in the list that is read next. */
  onSent: (comment?: WireComment) => void;
  /**
   * Has no effect for a visitor who isn't signed in. Focusing the field would send them to sign in
   * as soon as the page opens.
   */
  autoFocus?: boolean;
  /** Space that stays free below. */
  bottom: number;
}

/** Field for a comment, at the end of a post's page and above the keyboard. */
export function CommentBar({ feedId, comments, replies, onSent, autoFocus, bottom }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goToSignIn = useGotoSignInOrSignUp();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isSignedIn = userId !== undefined;
  // The balance may be unknown. Then the exchange decides whether the user may comment.
  const hasMoney = useHasBalance(useApiKey(), isSignedIn);
  // The draft takes its first state from the user and post at mount. That is why `PostAnswers`
  // gives this component the user's id as its key.
  const draft = useCommentDraft(feedId, userId, onSent);
  const { text, answered, answer, forgetIfIn } = draft;
  const field = useRef<TextInputRef>(null);
  // `answer` is a new function on each render. The effect event calls the latest one without
  // becoming a dependency, so the subscription below isn't renewed with every typed character.
  const answerTo = useEffectEvent(answer);
  useEffect(() => {
    const listening = replies.subscribe((comment) => {
      answerTo(comment);
      // Focusing from here runs the same `onFocus` check as a tap, so a user who may not comment
      // is turned away on this path too.
      field.current?.focus();
    });
    // Without this, an unmounted bar would go on listening to a subject that the page owns and
    // that outlives it.
    return () => listening.unsubscribe();
  }, [replies]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what was read tells anything new
  useEffect(() => forgetIfIn(comments), [comments]);
  // Measured with the same `lengthOf` that `submit` uses, so the counter and the refusal to send
  // agree.
  const length = lengthOf(text);
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 8 }]}>
      {answered && (
        <View style={styles.answered}>
          <Text numberOfLines={1} style={styles.answeredText}>
            {$st('feed_answer_to', { name: answered.nick_name || $st('feed_someone') })}
          </Text>
          <TouchableOpacity
            accessibilityLabel={$st('feed_answer_to_post')}
            hitSlop={10}
            onPress={() => answer(undefined)}
          >
            <Icon name="clearSolid" size={16} color={theme.accentSub} />
          </TouchableOpacity>
        </View>
      )}
      <View style={styles.row}>
        <TextInput
          ref={field}
          testID={feedIds.field}
          accessibilityLabel={$st('comment_default_placeholder')}
          placeholder={$st('comment_default_placeholder')}
          multiline
          numberOfLines={1}
          autoFocus={autoFocus && isSignedIn}
          value={text}
          style={styles.field}
          onChangeText={draft.write}
          onFocus={({ target }) => {
            // `hasMoney` has three states: only a definite `false` stops the user, while an
            // unknown balance lets them write.
            if (isSignedIn && hasMoney !== false) return;
            // Focus is given up before the message or the sign-in page appears, so that the field
            // doesn't stay active behind it. The optional call covers a target without `blur`.
            (target as unknown as { blur?: () => void }).blur?.();
            if (isSignedIn) toast($st('feed_detail_comment_error_no_money'));
            else goToSignIn();
          }}
        />
        <View style={styles.side}>
          {length > LONGEST_TEXT.comment - NEAR && (
            <Text style={[styles.count, length > LONGEST_TEXT.comment && styles.over]}>
              {`${length}/${LONGEST_TEXT.comment}`}
            </Text>
          )}
          <PButton
            type="primary"
            small
            testID={feedIds.send}
            text={$st('feed_publish')}
            loading={draft.isBusy}
            onPress={draft.submit}
          />
        </View>
      </View>
    </View>
  );
}
