export const identityIds = { banner: 'identity-banner', verify: 'identity-verify' };
