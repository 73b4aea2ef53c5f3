/*
 * Chooses what to draw for the order attached to a post: a dual investment, the banner of an
 * activity, or a bot with a button to copy it. The banner measures its picture before it appears,
 * and the measured ratio then decides between picture and name. On a picture that is to be shared,
 * isPicture takes the copy button away.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { activityPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AttachedStructured } from '@/features/dual';
import { AttachedType, type WireIdea } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { AttachedBot } from './AttachedBot';
import { CopyButton } from './CopyButton';
import { activityOf, type FeedActivityItem, hostOfActivity, openActivity } from './links';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: { marginTop: 10, borderRadius: 12, overflow: 'hidden', backgroundColor: theme.bgSub },
    picture: { width: '100%' },
    texts: { paddingHorizontal: 12, paddingVertical: 8 },
    name: { fontSize: 13, lineHeight: 18, color: theme.accent },
    host: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

function ActivityBanner({ activity }: { activity: FeedActivityItem }) {
  const styles = useStyle(createStyles);
  const { name, image } = activity;
  const uri = activityPicture(image);
  /** Width of the picture divided by its height; 0 if there is no picture to show. */
  const [ratio, setRatio] = useState(uri ? undefined : 0);
  // A picture of 300 by 100 gives a ratio of 3. A failed load is treated as 0 by 0, and a height
  // of 0 gives the ratio 0 instead of a division by zero. The cleanup clears isWanted, so an
  // answer that comes after unmounting or for an earlier address changes nothing.
  useEffect(() => {
    let isWanted = true;
    const take = (width: number, height: number) => isWanted && setRatio(height > 0 ? width / height : 0);
    if (uri) Image.getSize(uri, take, () => take(0, 0));
    return () => {
      isWanted = false;
    };
  }, [uri]);
  const host = hostOfActivity(activity);
  // While the size is unknown nothing is drawn; otherwise the name would show first and then give
  // way to the picture. A ratio of 0 without a name leaves nothing worth showing.
  if (ratio === undefined || (ratio === 0 && !name)) return null;
  return (
    <TouchableOpacity
      accessibilityLabel={[name, host].filter(Boolean).join(', ')}
      testID={expertIds.banner}
      style={styles.banner}
      onPress={() => openActivity(activity)}
    >
      {ratio > 0 && <Image source={{ uri }} style={[styles.picture, { aspectRatio: ratio }]} />}
      {(ratio === 0 || host) && (
        <View style={styles.texts}>
          {ratio === 0 && <Text style={styles.name}>{name}</Text>}
          {host && <Text style={styles.host}>{host}</Text>}
        </View>
      )}
    </TouchableOpacity>
  );
}

/** What is attached to an expert's post: a bot that readers can copy, a dual investment, or an activity. */
export function Attachment({ idea, isPicture = false }: { idea: WireIdea; isPicture?: boolean }) {
  const { order_params: order, kol_user_id: authorId } = idea;
  // Must stay above the returns below, since a hook has to run on each render, even for a post
  // without an order.
  const author = useTradePublisher(authorId);
  if (!order) return null;
  if (order.order_type === AttachedType.structured)
    return <AttachedStructured attached={order} isPicture={isPicture} />;
  if (order.order_type === AttachedType.activity) {
    // The parameters are JSON text. If they can't be parsed or read as an activity, the post
    // simply has no banner.
    const activity = activityOf(order.extra_params);
    return activity ? <ActivityBanner activity={activity} /> : null;
  }
  const bot = { id: order.order_id, type: order.order_type };
  return <AttachedBot order={order} action={!isPicture && <CopyButton bot={bot} author={author} />} />;
}
