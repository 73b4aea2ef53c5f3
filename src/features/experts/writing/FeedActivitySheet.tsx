/*
 * Reads a configuration file that maps locales to lists of activities, and offers the list for the
 * user's locale as choices. A choice is known by its activity's name, which also marks the chosen
 * one, and pressing it hands the whole activity to the caller.
 */
import { map } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { listOf, mapOf } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer } from '@/lib/common/streamHooks';
import { ChoiceList } from '@/ui/choices/ChoiceList';
import { Loaded } from '@/ui/loading/Loaded';
import { type FeedActivityItem, readActivity } from '../posts/links';
import { expertIds } from '../testIds';

const HEIGHT = 160;
const RETRIES = 2;

/**
 * Reads the whole file at once; if it gives null or undefined, `read` goes on with an empty map.
 */
const readActivities = mapOf(listOf(readActivity));

const read = () =>
  requestWithRetry(() => fetchConfigFile('/feed_activity.json'), { name: 'activities', maxRetryCount: RETRIES }).pipe(
    map((file) => readActivities(file) ?? {}),
  );

interface Props {
  chosen: string | undefined;
  onPress: (activity: FeedActivityItem) => void;
}

/** Sheet with the exchange's current activities, for experts who write about one. */
export function FeedActivitySheet({ chosen, onPress }: Props) {
  const $st = useStr();
  const locale = useLocale();
  const activities = useAnswer('activities', read);
  // English steps in only if the locale has no entry: an empty list for the locale stays empty.
  // Until data arrive this is undefined, not an empty list.
  const shown = activities.data && (activities.data[locale] ?? activities.data.en ?? []);
  return (
    <Loaded of={{ ...activities, data: shown }} height={HEIGHT} empty={$st('no_data')}>
      {(known) => (
        <ChoiceList
          options={known.map(({ name = '' }, place) => ({ key: name, text: name, testID: expertIds.activity(place) }))}
          isChosen={(name) => name === chosen}
          onPress={(name) => {
            // The choice reports just its key, so the activity is looked up again by name. Of two
            // with the same name, the first would be taken.
            const activity = known.find((each) => each.name === name);
            if (activity) onPress(activity);
          }}
        />
      )}
    </Loaded>
  );
}
