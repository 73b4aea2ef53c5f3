/** Shortens an email address, as in "ann****@zorvik.test": enough for its owner to know it. */
export const maskEmail = (email: string): string => email.replace(/^([^@]{0,3})[^@]*/, '$1****');
