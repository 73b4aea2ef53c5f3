/**
 * Lets tests find the upload controls: `kind('doc')` gives `uploads.kind.doc`.
 */
export const uploadIds = {
  upload: 'uploads.upload',
  kind: (kind: string) => `uploads.kind.${kind}`,
};
