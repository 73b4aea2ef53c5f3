import { useEffect, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { postedPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AttachedStructured } from '@/features/dual';
import { AttachedType, type WireIdea } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { AttachedBot } from './AttachedBot';
import { CopyButton } from './CopyButton';
import { activityOf, type FeedActivityItem, openActivity } from './links';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: { marginTop: 10, borderRadius: 12, overflow: 'hidden', backgroundColor: theme.bgSub },
    picture: { width: '100%' },
  });

function ActivityBanner({ activity }: { activity: FeedActivityItem }) {
  const styles = useStyle(createStyles);
  const uri = postedPicture(activity.image);
  const [ratio, setRatio] = useState<number>();
  useEffect(() => {
    let isWanted = true;
    const take = (width: number, height: number) => isWanted && height > 0 && setRatio(width / height);
    if (uri) Image.getSize(uri, take, () => {});
    return () => {
      isWanted = false;
    };
  }, [uri]);
  if (!uri || !ratio) return null;
  return (
    <TouchableOpacity accessibilityLabel={activity.name} style={styles.banner} onPress={() => openActivity(activity)}>
      <Image source={{ uri }} style={[styles.picture, { aspectRatio: ratio }]} />
    </TouchableOpacity>
  );
}

/** What is attached to an expert's post: a bot that readers can copy, a dual investment, or an activity. */
export function Attachment({ idea, isPicture = false }: { idea: WireIdea; isPicture?: boolean }) {
  const { order_params: order, kol_user_id: authorId } = idea;
  const author = useTradePublisher(authorId);
  if (!order) return null;
  if (order.order_type === AttachedType.structured)
    return <AttachedStructured attached={order} isPicture={isPicture} />;
  if (order.order_type === AttachedType.activity) {
    const activity = activityOf(order.extra_params);
    return activity ? <ActivityBanner activity={activity} /> : null;
  }
  const bot = { id: order.order_id, type: order.order_type };
  return <AttachedBot order={order} action={!isPicture && <CopyButton bot={bot} author={author} />} />;
}
