/** A browser holds what was picked for as long as the page is open, unless it is let go. */
export const deletePickedFile = (uri: string): void => URL.revokeObjectURL(uri);

export const deletePickedFiles = (): void => {};
