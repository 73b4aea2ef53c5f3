let note = () => {};

/**
 * Settles once the app has drawn its first frame. The kits of outside services wait for it: a phone reads their code
 * when it is first used, which would delay the start.
 */
export const firstFrame = new Promise<void>((resolve) => {
  note = resolve;
});

export const noteFirstFrame = (): void => note();
