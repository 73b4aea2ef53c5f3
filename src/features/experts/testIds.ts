export const expertIds = {
  follow: 'expert.follow',
  followers: 'expert.followers',
  bell: 'expert.bell',
  /** Switch for notifications about an expert: "app" or "sms". */
  told: (type: string) => `expert.told.${type}`,
  /** Figure of an expert's record: "winRate", "return" or "yearly". */
  figure: (name: string) => `expert.figure.${name}`,
  record: 'expert.record',
  post: (id: string) => `expert.post.${id}`,
  signal: (id: string) => `expert.signal.${id}`,
  like: (id: string) => `expert.like.${id}`,
  share: (id: string) => `expert.share.${id}`,
  /** Button that copies the bot of a post or signal. */
  copy: (botId: string) => `expert.copy.${botId}`,
  menu: (id: string) => `expert.menu.${id}`,
  link: 'expert.link',
  attach: 'expert.attach',
  attachDual: 'expert.attach-dual',
  attachActivity: 'expert.attach-activity',
  activity: (place: number) => `expert.activity.${place}`,
  attachedBot: 'expert.attached',
  /** Picture or name of an attached activity. */
  banner: 'expert.banner',
  detach: 'expert.detach',
  expert: (userId: string) => `expert.in-list.${userId}`,
  /** Contact of an expert by its service, such as "telegram". */
  contact: (type: string) => `expert.contact.${type}`,
  contactCode: 'expert.contact-code',
  /** A bot in a list. */
  bot: (id: string) => `expert.bot.${id}`,
};
