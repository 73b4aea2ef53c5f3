/** Whether withdrawals may only go to addresses on the user's whitelist. */
export const WhiteListStatus = { on: 'on', off: 'off' } as const;
export type WhiteListStatus = (typeof WhiteListStatus)[keyof typeof WhiteListStatus];
