/*
 * Lets experts write a post with a title, text, one photo and one attachment. ContentPostPage owns
 * the attachment as state and gives it to PublishForm for publishing, while Attach shows and
 * changes it. A bot or dual order is chosen on another page, which gets the state's setter as a
 * route parameter; an activity is chosen in a sheet. Whichever way is used, the result arrives
 * through the same onChange and replaces the buttons with the attached item.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useUserVersion } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PublishForm } from '@/features/feed';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { AttachedType, type PostOrderParams, type WireIdea } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { AttachedBot } from '../posts/AttachedBot';
import { activityOf } from '../posts/links';
import { isSignal } from '../signals/signals';
import { expertIds } from '../testIds';
import { FeedActivitySheet } from '../writing/FeedActivitySheet';

const LONGEST = { title: 60, content: 2000 };

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    ways: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 16 },
    way: {
      minHeight: 40,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderRadius: 20,
      backgroundColor: theme.bgSub,
    },
    wayText: { fontSize: 13, lineHeight: 18, color: theme.accent },
    remove: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  });

interface WayProps {
  icon: IconName;
  text: string;
  testID: string;
  onPress: () => void;
}

function Way({ icon, text, testID, onPress }: WayProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={styles.way} onPress={onPress}>
      <Icon name={icon} size={18} color={theme.primary} />
      <Text style={styles.wayText}>{text}</Text>
    </TouchableOpacity>
  );
}

/**
 * Undefined stands for a post without attachment, in both directions: it makes Attach offer its
 * buttons, and passing it to onChange detaches what was there.
 */
interface AttachmentProps {
  attached: PostOrderParams | undefined;
  onChange: (attached: PostOrderParams | undefined) => void;
}

/** Attaches a bot or an activity to a post. A post can have only one of them. */
function Attach({ attached, onChange }: AttachmentProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { open } = useSheetWithUI();
  const { isV1 } = useUserVersion();
  // This branch returns early, so each hook has to stay above it; otherwise the number of hooks
  // would change as something is attached or removed.
  if (attached) {
    const remove = (
      <TouchableOpacity
        testID={expertIds.detach}
        accessibilityLabel={$st('content_post_detach')}
        style={styles.remove}
        onPress={() => onChange(undefined)}
      >
        <Icon name="close" size={18} color={theme.accentSub} />
      </TouchableOpacity>
    );
    // The name is found only if extra_params describe an activity; otherwise it is undefined.
    return <AttachedBot order={attached} name={activityOf(attached.extra_params)?.name} action={remove} />;
  }
  // Activities are chosen in a sheet over this page, unlike bots and dual orders, which have pages
  // of their own.
  const chooseActivity = () =>
    open({
      title: $st('post_content_choose_activity_title'),
      getContent: ({ onClose }) => (
        <FeedActivitySheet
          chosen={undefined}
          onPress={(activity) => {
            // The sheet closes before the change is reported, as the change makes Attach swap its
            // buttons for the attached item.
            onClose();
            // An activity has to fit the same shape as a bot order. The type marks it as an
            // activity, and the activity itself travels as JSON text in extra_params, from which
            // activityOf reads the name to show.
            onChange({
              pairs: [],
              order_type: AttachedType.activity,
              order_id: '',
              extra_params: JSON.stringify(activity),
            });
          }}
        />
      ),
      onClose: ({ onClose }) => onClose(),
    });
  return (
    <View style={styles.ways}>
      <Way
        icon="bot"
        testID={expertIds.attach}
        text={$st('content_post_choose_bot_order')}
        onPress={() => navigate(MainRouterName.ContentPostChooseBotList, { setSelectBot: onChange })}
      />
      {isV1 && (
        <Way
          icon="coins"
          testID={expertIds.attachDual}
          text={$st('expert_add_dual')}
          onPress={() => navigate(MainRouterName.ContentPostChooseStructuredList, { setSelectOrder: onChange })}
        />
      )}
      <Way
        icon="gift"
        testID={expertIds.attachActivity}
        text={$st('content_post_choose_activity')}
        onPress={chooseActivity}
      />
    </View>
  );
}

/** Page on which experts write a post. */
export default function ContentPostPage() {
  // Publishing leaves out what is blank: a post with text and a photo but no title or attachment
  // sends just content and image. Only the first image is sent, in line with mostPhotos. The text
  // may be empty once something is attached. The marks and the ideas from readNewest both carry
  // the attached order's id as bot, and signals are dropped from those ideas because they aren't
  // posts.
  const $st = useStr();
  // The route's attachment is only the starting value. Later changes live in this state, so an
  // attachment the user has removed doesn't return from the route.
  const [attached, attach] = useState(useRouteParams<'ContentPostPage'>()?.attached);
  return (
    <PublishForm
      header={$st('expert_write')}
      placeholder={$st('expert_write_placeholder')}
      longest={LONGEST}
      mostPhotos={1}
      mayBeEmpty={attached !== undefined}
      publish={({ title, content, images }) =>
        expertCalls.postContent({
          content,
          ...(title && { title }),
          ...(images[0] && { image: images[0] }),
          ...(attached && { order_params: attached }),
        })
      }
      marks={{ bot: attached?.order_id }}
      readNewest={() =>
        expertCalls.queryContentList({ kol_user_id: signedInUserId() }, true).pipe(
          map(({ items }) =>
            items
              .filter((item) => !isSignal(item))
              .map(({ result }) => result as WireIdea)
              .map((idea) => ({ ...idea, pictures: idea.image ? 1 : 0, bot: idea.order_params?.order_id })),
          ),
        )
      }
    >
      <Attach attached={attached} onChange={attach} />
    </PublishForm>
  );
}
