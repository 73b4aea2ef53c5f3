export const feedIds = {
  /** What people did with a bot lately, in one line. */
  recent: 'feed-recent',
  /** The bot has earned more than it was given. */
  doubled: 'feed-doubled',
  post: (id: string) => `feed.post.${id}`,
  text: (id: string) => `feed.text.${id}`,
  /** Of a post or a comment. */
  like: (id: string) => `feed.like.${id}`,
  answer: (id: string) => `feed.answer.${id}`,
  menu: (id: string) => `feed.menu.${id}`,
  /** In a menu: "delete", "copy", or what a moderator does. */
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
