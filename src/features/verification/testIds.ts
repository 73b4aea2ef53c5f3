export const verificationIds = { banner: 'verification-banner', verify: 'verification-verify' };
