// The posts of experts use these parts, too. Their screens have to name the texts of "feed" and "bots".
export { feedErrorText } from './feedErrorText';
export { LikeButton } from './likes/LikeButton';
export { type Likeable, useLike } from './likes/useLike';
export { confirmDeletion, deleted } from './menu/confirmDeletion';
export { copyEntry, deleteEntry, type MenuEntry } from './menu/entries';
export { FeedMenu } from './menu/FeedMenu';
export { usePermissionInfo } from './moderation/usePermissionInfo';
export { PostedPictures } from './pictures/PostedPictures';
export { leaveOut, written } from './posts/ownChanges';
export { useFeedPages } from './posts/useFeedPages';
export { useTimeAgo } from './posts/useTimeAgo';
export { WriterAvatar } from './posts/WriterAvatar';
export { PublishForm } from './publish/PublishForm';
export type { NewText, PublishOptions } from './publish/usePublishForm';
export { CoinText } from './text/CoinText';
export { FoldText } from './text/FoldText';
export { folded } from './text/folded';
