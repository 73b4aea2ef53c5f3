/** Whether withdrawals go to whitelisted addresses alone. */
export const WhiteListStatus = { on: 'on', off: 'off' } as const;
export type WhiteListStatus = (typeof WhiteListStatus)[keyof typeof WhiteListStatus];
