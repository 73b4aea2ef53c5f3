/** Releases a chosen file. The browser would hold it as long as the page is open. */
export const deletePickedFile = (uri: string): void => URL.revokeObjectURL(uri);

export const deletePickedFiles = (): void => {};
