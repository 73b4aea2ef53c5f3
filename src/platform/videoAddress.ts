export const VIDEO_PLAYER = 'https://www.youtube.com/embed/';

/** Address of the page that plays one video, at once and in its place. */
export const videoAddress = (id: string): string =>
  `${VIDEO_PLAYER}${encodeURIComponent(id)}?autoplay=1&playsinline=1&rel=0`;
