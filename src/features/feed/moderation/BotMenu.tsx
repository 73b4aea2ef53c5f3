/*
 * Builds a moderator's menu for a bot from a table of settings. The rights choose which settings
 * get an entry, and the current state of a setting decides whether its entry turns it on or off.
 * After a success the new state is kept here, over the bot's record, so that the entry flips
 * without a new reading.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { type Permission, SettingTopActions } from '@/lib/trade/wireFeed';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { feedErrorText } from '../feedErrorText';
import type { MenuEntry } from '../menu/entries';
import { FeedMenu } from '../menu/FeedMenu';
import { feedIds } from '../testIds';
import { useFetchPermissionInfo, usePermissionInfo } from './usePermissionInfo';

/**
 * These are also field names of the bot's record, so one name reads both the record and the local
 * changes.
 */
type Flag = 'is_top' | 'is_hidden' | 'is_push_homepage';

/**
 * One row of the table: the right that a moderator needs, the field that tells the state, and what
 * to send and say for both directions.
 */
interface Setting {
  right: Permission;
  flag: Flag;
  icon: IconName;
  /**
   * Action that turns the setting on, the title of its entry, and the text once it is done. `off` has the same for
   * turning it off.
   */
  on: readonly [SettingTopActions, MessageKey, MessageKey];
  off: readonly [SettingTopActions, MessageKey, MessageKey];
}

const SETTINGS: readonly Setting[] = [
  {
    right: 'bot_push_top',
    flag: 'is_top',
    icon: 'pin',
    on: [SettingTopActions.pushTop, 'push_top', 'push_top_successfully'],
    off: [SettingTopActions.unPushTop, 'un_push_top', 'un_push_top_successfully'],
  },
  {
    right: 'bot_push_hide',
    flag: 'is_hidden',
    icon: 'eyeOff',
    on: [SettingTopActions.pushHide, 'copy_bot_hidden_status', 'push_hidden_successfully'],
    off: [SettingTopActions.unPushHide, 'copy_bot_un_hidden_status', 'un_push_hidden_successfully'],
  },
  {
    right: 'new_home_kol_trading_bot_push',
    flag: 'is_push_homepage',
    icon: 'home',
    on: [SettingTopActions.new_home_kol_trading_bot_push, 'home_kol_trading_bot_push', 'copy_post_detail_push_success'],
    off: [
      SettingTopActions.un_new_home_kol_trading_bot_push,
      'un_home_kol_trading_bot_push',
      'copy_post_detail_un_push_success',
    ],
  },
];

/** Menu with all that moderators can do with a bot that can be copied. Other users don't see it. */
export default function BotMenu({ bot }: { bot: WireCopyBot }) {
  const $st = useStr();
  // Starts reading the rights into the account's record. The next line takes them from there, so
  // the menu may be empty at first and fill once they arrive.
  useFetchPermissionInfo();
  const rights = usePermissionInfo();
  /** Settings that were changed here. They count until the bot's record is read again. */
  const [changed, setChanged] = useState<{ of: WireCopyBot; flags: Partial<Record<Flag, boolean>> }>({
    of: bot,
    flags: {},
  });
  // Compared by identity: a new `bot` object, even for the same bot, drops the local changes and
  // lets its own fields count.
  const flags = changed.of === bot ? changed.flags : {};
  const entries = SETTINGS.filter(({ right }) => rights[right]).map(({ right, flag, icon, on, off }): MenuEntry => {
    // A local change wins, even if it is false, then the record counts, and a missing field means
    // off.
    const isOn = flags[flag] ?? bot[flag] ?? false;
    // If `is_top` is false, the entry offers `pushTop`. Once that succeeds, `isOn` is true and the
    // same entry offers `unPushTop`.
    const [action, title, doneText] = isOn ? off : on;
    const run = () => {
      ProgressHud.during(feedCalls.cbHandlePushOrderTopRequest(action, bot)).subscribe({
        error: (failure) => toast(feedErrorText(failure, $st)),
        complete: () => {
          // Runs only after the request has completed, so a refused change leaves the entry as it
          // was. The spread keeps the other settings that were changed for this bot.
          setChanged({ of: bot, flags: { ...flags, [flag]: !isOn } });
          toast($st(doneText));
        },
      });
    };
    return { name: right, title: $st(title), icon, run };
  });
  // Without entries this gives `false`, for which React draws nothing, so users without these
  // rights get no button.
  return (
    entries.length > 0 && <FeedMenu testID={feedIds.botMenu} label={$st('feed_bot_menu')} size={22} entries={entries} />
  );
}
