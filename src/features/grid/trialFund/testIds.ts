/**
 * Test ids for the buttons of the two trial fund pages.
 */
export const trialFundIds = { apply: 'trial-fund-apply', tryBot: 'trial-fund-try-bot' };
