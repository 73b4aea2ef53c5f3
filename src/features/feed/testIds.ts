export const feedIds = {
  /** Line that tells what users did with a bot lately. */
  recent: 'feed-recent',
  /** Badge of a bot whose return is over 100%. */
  doubled: 'feed-doubled',
  post: (id: string) => `feed.post.${id}`,
  text: (id: string) => `feed.text.${id}`,
  /** Like button of a post or comment. */
  like: (id: string) => `feed.like.${id}`,
  answer: (id: string) => `feed.answer.${id}`,
  menu: (id: string) => `feed.menu.${id}`,
  /** Entry of a menu: "delete", "copy", or one for moderators. */
  entry: (name: string) => `feed.entry.${name}`,
  picture: (place: number) => `feed.picture.${place}`,
  comment: (id: string) => `feed.comment.${id}`,
  write: 'feed.write',
  field: 'feed.field',
  send: 'feed.send',
  title: 'feed.title',
  publish: 'feed.publish',
  addPhoto: 'feed.add-photo',
  photo: (place: number) => `feed.photo.${place}`,
  removePhoto: (place: number) => `feed.remove-photo.${place}`,
  waiting: 'feed.waiting',
  waitingDeed: (id: string) => `feed.waiting.${id}`,
  botMenu: 'feed.bot-menu',
  more: (id: string) => `feed.more.${id}`,
  allDeeds: 'feed.all-deeds',
};
