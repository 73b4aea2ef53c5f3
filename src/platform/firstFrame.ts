let note = () => {};

/**
 * Settles once the app has drawn its first frame. The kits of outside services wait for it: on a phone their code is
 * read when it is asked for, and would keep people waiting.
 */
export const firstFrame = new Promise<void>((resolve) => {
  note = resolve;
});

export const noteFirstFrame = (): void => note();
