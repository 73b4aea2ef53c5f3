/*
 * Draws the small button that copies an expert's bot or, with isEnd, offers to stop the user's
 * own. The work is done by useCopyAction; while it is busy the button is disabled, so another
 * press can't start it again.
 */
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { PButton } from '@/ui/buttons/PButton';
import { type ShownBot, useCopyAction } from '../copying/useCopyAction';
import { expertIds } from '../testIds';

interface Props {
  bot: ShownBot;
  /**
   * May be undefined if the author wasn't found; it is passed on to copy as it is.
   */
  author?: TradePublisher;
  /** The expert's bot has stopped, so the button offers to stop the user's own. */
  isEnd?: boolean;
}

export function CopyButton({ bot, author, isEnd = false }: Props) {
  const $st = useStr();
  const { isBusy, copy } = useCopyAction();
  return (
    <PButton
      small
      type="cancelV2"
      testID={expertIds.copy(bot.id)}
      loading={isBusy}
      disabled={isBusy}
      text={$st(isEnd ? 'expert_follow_order_close_button_text' : 'expert_follow_order_create_button_text')}
      onPress={() => copy({ bot, author, isEnd })}
    />
  );
}
