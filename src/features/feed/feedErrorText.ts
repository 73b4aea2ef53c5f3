/*
 * Turns the failure of a feed request into a text for the user. Something that is gone is told
 * first, then the failure's code picks a text from a table, and a code that the table lacks goes
 * to the general formatter.
 */
import type { Translate } from '@/core/i18n/translate';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { isGone } from '@/lib/trade/api/feedCalls';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { FeedRefusal } from '@/lib/trade/wireFeed';
import type { MessageKey } from '@/locales/en';

/**
 * Object keys are strings, so the lookup turns the code into one, too: a code of -1 finds '-1'.
 * The type hides that an unlisted code gives undefined, which is why the result is tested before
 * it is translated.
 */
const TEXTS: Readonly<Record<string, MessageKey>> = {
  [TIME_OUT]: 'request_time_out',
  '-1': 'service_failed',
  [FeedRefusal.tooManyThisMinute]: 'feed_detail_comment_error_frequency_by_minute',
  [FeedRefusal.noMoney]: 'feed_detail_comment_error_no_money',
  [FeedRefusal.barred]: 'feed_detail_comment_error_black',
  [FeedRefusal.closed]: 'feed_detail_comment_error_flow_disable',
  [FeedRefusal.tooLong]: 'feed_detail_comment_error_content_more',
  [FeedRefusal.tooManyToday]: 'feed_detail_comment_error_frequency_by_day',
  [FeedRefusal.unfitContent]: 'feed_detail_comment_error_content_disable',
  [FeedRefusal.unfitLink]: 'feed_detail_comment_error_content_disable',
  [FeedRefusal.toldAlready]: 'feed_told_already',
  [FeedRefusal.noRight]: 'feed_no_right',
};

/** Text that says why a post, a comment, a like or a moderator's change was refused. */
export function feedErrorText(failure: unknown, $st: Translate): string {
  if (isGone(failure)) return $st('feed_gone');
  const key = TEXTS[String(ErrorGenerate.formatterError(failure).code)];
  return key ? $st(key) : formatterToString(failure);
}
